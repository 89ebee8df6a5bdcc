// Names for the simulated crowd. First and last names in a row fit together.
import type { Random } from '../world/random';
import type { DemoPerson } from './demo-people';

/**
 * A set of names and cities that are combined only with each other. First names are paired by
 * index, so `male` must not be empty and should be as long as `female`.
 */
interface NameRow {
  female: string[];
  male: string[];
  /**
   * Joined with each first name of the row. The same first and last name must not occur together
   * twice in all rows, because the two make up the username.
   */
  last: string[];
  cities: string[];
}

/**
 * Each row has 6 last names and 6 first names for either gender, which gives 36 pairs of a woman
 * and a man. The 8 rows make 288 pairs, so `crowd` can return 576 people at most, even if `count`
 * is higher.
 */
const ROWS: NameRow[] = [
  {
    female: ['Jasleen', 'Manpreet', 'Navneet', 'Amrita', 'Kiranjot', 'Rupinder'],
    male: ['Amarjit', 'Jaspal', 'Kulwinder', 'Gurdeep', 'Paramjit', 'Sukhdev'],
    last: ['Sandhu', 'Sidhu', 'Grewal', 'Brar', 'Randhawa', 'Dhaliwal'],
    cities: ['Jalandhar', 'Patiala', 'Bathinda'],
  },
  {
    female: ['Moumita', 'Rituparna', 'Sohini', 'Debjani', 'Paromita', 'Tania'],
    male: ['Sourav', 'Anirban', 'Subhojit', 'Prosenjit', 'Abhik', 'Rahul'],
    last: ['Mukherjee', 'Chatterjee', 'Das', 'Bose', 'Dutta', 'Saha'],
    cities: ['Howrah', 'Asansol', 'Kolkata'],
  },
  {
    female: ['Divya', 'Lakshmi', 'Abirami', 'Meenakshi', 'Sowmya', 'Nithya'],
    male: ['Senthil', 'Murugan', 'Prabhu', 'Vignesh', 'Saravanan', 'Ashwin'],
    last: ['Subramanian', 'Kumaran', 'Natarajan', 'Selvam', 'Raman', 'Krishnan'],
    cities: ['Madurai', 'Salem', 'Chennai'],
  },
  {
    female: ['Sneha', 'Pallavi', 'Rutuja', 'Gauri', 'Mrunal', 'Vaishali'],
    male: ['Omkar', 'Sachin', 'Nilesh', 'Tejas', 'Prathamesh', 'Swapnil'],
    last: ['Patil', 'Jadhav', 'Shinde', 'Pawar', 'Gokhale', 'Kadam'],
    cities: ['Kolhapur', 'Pune', 'Satara'],
  },
  {
    female: ['Neha', 'Shivani', 'Kajal', 'Anjali', 'Ritu', 'Komal'],
    male: ['Amit', 'Sandeep', 'Vivek', 'Pankaj', 'Ankit', 'Rajesh'],
    last: ['Sharma', 'Tiwari', 'Srivastava', 'Chaudhary', 'Saxena', 'Tripathi'],
    cities: ['Agra', 'Prayagraj', 'Gwalior'],
  },
  {
    female: ['Anjana', 'Sreelakshmi', 'Gayathri', 'Athira', 'Revathi', 'Keerthana'],
    male: ['Vishnu', 'Anoop', 'Jithin', 'Sreejith', 'Rahul', 'Arun'],
    last: ['Varma', 'Kurup', 'Thomas', 'Mathew', 'Panicker', 'George'],
    cities: ['Kozhikode', 'Kannur', 'Kottayam'],
  },
  {
    female: ['Sana', 'Ayesha', 'Mehwish', 'Rukhsar', 'Shabnam', 'Nazia'],
    male: ['Aamir', 'Salman', 'Arshad', 'Junaid', 'Rizwan', 'Tariq'],
    last: ['Siddiqui', 'Farooqui', 'Pathan', 'Sheikh', 'Hussain', 'Rizvi'],
    cities: ['Hyderabad', 'Aligarh', 'Malegaon'],
  },
  {
    female: ['Hetal', 'Krupa', 'Bhumi', 'Nidhi', 'Riddhi', 'Urvashi'],
    male: ['Jignesh', 'Hardik', 'Mehul', 'Chirag', 'Bhavesh', 'Nirav'],
    last: ['Desai', 'Mehta', 'Parikh', 'Solanki', 'Thakkar', 'Vyas'],
    cities: ['Vadodara', 'Bhavnagar', 'Ahmedabad'],
  },
];

const BIOS = [
  'Here for the music 🎶',
  'New friends welcome.',
  'Mic on, worries off.',
  'Weekend singer, weekday accountant.',
  'Good listener, bad dancer.',
  'Tea over coffee. Always.',
  '',
  '',
];

/** Creates `count` people with different names, women and men alternating. */
export function crowd(random: Random, count: number): DemoPerson[] {
  // Pairs each woman with a man of the same last name. `shift` moves the men on by one for each
  // last name, so the couples differ: Jasleen Sandhu goes with Amarjit Sandhu, but Jasleen Sidhu
  // with Jaspal Sidhu. The remainder wraps around at the end: Rupinder Sidhu, at 5 + 1 = 6, gets
  // index 0, Amarjit. With lists of equal length, each man meets each last name once.
  const names = ROWS.flatMap((row) =>
    row.last.flatMap((last, shift) =>
      row.female.map((first, i) => ({
        female: first,
        male: row.male[(i + shift) % row.male.length]!,
        last,
        row,
      })),
    ),
  );
  // Shuffles before cutting, or a small crowd would come from the first row alone. Each pair gives
  // a woman and then a man, so an odd `count` ends with a woman. About 60% show only their first
  // name, while the username has both. People are made for all pairs before `slice`, so `count`
  // doesn't change how many random values are drawn: with the same random sequence, a smaller
  // crowd is the beginning of a larger one.
  return random
    .shuffled(names)
    .flatMap(({ female, male, last, row }): DemoPerson[] =>
      [[female, 'female'] as const, [male, 'male'] as const].map(([first, gender]) => [
        `${first}.${last}`.toLowerCase(),
        random.next() < 0.6 ? first : `${first} ${last}`,
        gender,
        'IN',
        random.pick(row.cities),
        random.pick(BIOS),
      ]),
    )
    .slice(0, count);
}
