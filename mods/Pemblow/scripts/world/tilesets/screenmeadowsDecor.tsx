<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="screenmeadowsDecor" tilewidth="80" tileheight="120" tilecount="1" columns="0">
 <tile id="0">
  <image source="../../../assets/sprites/tilesets/screenmeadows_mush.png" width="80" height="120" />
 </tile>
</tileset>
