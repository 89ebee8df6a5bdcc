export const EventsCarousel = (_: { bleed: number }) => null;
