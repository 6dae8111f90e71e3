<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="Merry Playhouse" tilewidth="40" tileheight="40" tilecount="234" columns="13">
 <image source="../../../assets/sprites/tilesets/merry playhouse.png" width="520" height="720" />
</tileset>
