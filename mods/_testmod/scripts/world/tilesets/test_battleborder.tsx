<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="test_battleborder" tilewidth="40" tileheight="40" tilecount="15" columns="5">
 <image source="../../../assets/sprites/tilesets/test_battleborder.png" width="200" height="120" />
</tileset>
