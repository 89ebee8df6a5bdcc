/** References that stand for the path of an asset. */
export const SHORT_FORMS: Record<string, string> = {
  'CP/link': 'cp_couple/on_mic_seat/cp_seat_link_hearts_heartbeat_animated_4.pag',

  'emojis/lucky/dice': 'emojis/dice/dice_purple_static',
  'emojis/lucky/coin': 'currency/gold_coin_1',
  'emojis/lucky/coin_heads': 'currency/gold_coin_1',
  'emojis/lucky/coin_tails': 'currency/gold_coin_2',
  'emojis/lucky/hotcold': 'emojis/basic/hot-face',
  'emojis/lucky/hot': 'emojis/basic/hot-face',
  'emojis/lucky/cold': 'emojis/basic/cold-face',
  'emojis/lucky/rps': 'emojis/rock_paper_scissors/rock_paper_scissors.svga',
  'emojis/lucky/rps_rock': 'emojis/rock_paper_scissors/rock.webp',
  'emojis/lucky/rps_paper': 'emojis/rock_paper_scissors/paper.webp',
  'emojis/lucky/rps_scissors': 'emojis/rock_paper_scissors/scissors.webp',
  'emojis/lucky/number': 'emojis/lucky/hundred-points',

  'custom:crystal_fire_palace': 'frames/avatar_animated_svga/frame_crystal_fire_palace',
  'custom:pink_crystal_royal': 'frames/avatar_animated_svga/frame_pink_crystal_royal',

  zefa_frame_gold_green_flame: 'frames/avatar_animated_svga/frame_gold_green_curtain_flame.svga',
  zefa_frame_green_car_gold: 'frames/avatar_animated_pag/frame_green_car_gold.pag',
  zefa_frame_rose_gold_ornate: 'frames/avatar_animated_svga/frame_rose_gold_ornate.svga',
  zefa_frame_gold_wings_heart: 'frames/avatar_animated_pag/frame_gold_wings_heart.pag',
  zefa_frame_gold_ring_dice: 'frames/avatar_animated_pag/frame_gold_ring_dice.pag',
  zefa_frame_cricket_gold: 'frames/avatar_animated_pag/frame_cricket_gold.pag',
  zefa_frame_red_dragon: 'frames/avatar_animated_svga/frame_red_gold_dragon.svga',
  zefa_frame_ruby_gold_wreath: 'frames/avatar_animated_svga/frame_ruby_gold_wreath.svga',
  zefa_frame_gold_starry_halo: 'frames/avatar_animated_svga/frame_gold_starry_halo.svga',
  zefa_frame_gold_music_notes: 'frames/avatar_animated_pag/frame_gold_music_notes.pag',
  zefa_frame_gold_dragon_fire: 'frames/avatar_animated_pag/frame_gold_dragon_fire.pag',
  zefa_frame_gold_lion_crest: 'frames/avatar_animated_pag/frame_gold_lion_crest.pag',
};
