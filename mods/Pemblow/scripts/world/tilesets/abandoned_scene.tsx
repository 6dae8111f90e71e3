<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="abandoned_scene" tilewidth="40" tileheight="40" tilecount="1" columns="1">
 <image source="../../../assets/sprites/tilesets/abandoned_scene.png" width="40" height="40" />
</tileset>
