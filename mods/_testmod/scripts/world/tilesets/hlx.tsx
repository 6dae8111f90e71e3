<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="hlx" tilewidth="8" tileheight="8" spacing="1" tilecount="3844" columns="62" tilerendersize="grid">
 <image source="../../../assets/sprites/tilesets/hlx.png" width="565" height="564" />
 <tile id="0">
  <animation>
   <frame tileid="0" duration="200" />
   <frame tileid="62" duration="200" />
   <frame tileid="124" duration="200" />
   <frame tileid="186" duration="200" />
   <frame tileid="248" duration="200" />
   <frame tileid="310" duration="200" />
   <frame tileid="372" duration="200" />
   <frame tileid="434" duration="200" />
  </animation>
 </tile>
 <tile id="1">
  <animation>
   <frame tileid="1" duration="200" />
   <frame tileid="63" duration="200" />
   <frame tileid="125" duration="200" />
   <frame tileid="187" duration="200" />
   <frame tileid="249" duration="200" />
   <frame tileid="311" duration="200" />
   <frame tileid="373" duration="200" />
   <frame tileid="435" duration="200" />
  </animation>
 </tile>
 <tile id="496">
  <animation>
   <frame tileid="496" duration="200" />
   <frame tileid="558" duration="200" />
   <frame tileid="620" duration="200" />
   <frame tileid="682" duration="200" />
   <frame tileid="744" duration="200" />
   <frame tileid="806" duration="200" />
   <frame tileid="868" duration="200" />
   <frame tileid="930" duration="200" />
  </animation>
 </tile>
 <tile id="1302">
  <animation>
   <frame tileid="1302" duration="200" />
   <frame tileid="1364" duration="200" />
   <frame tileid="1426" duration="200" />
   <frame tileid="1488" duration="200" />
   <frame tileid="1550" duration="200" />
   <frame tileid="1612" duration="200" />
   <frame tileid="1674" duration="200" />
   <frame tileid="1736" duration="200" />
  </animation>
 </tile>
 <tile id="1303">
  <animation>
   <frame tileid="1303" duration="200" />
   <frame tileid="1365" duration="200" />
   <frame tileid="1427" duration="200" />
   <frame tileid="1489" duration="200" />
   <frame tileid="1551" duration="200" />
   <frame tileid="1613" duration="200" />
   <frame tileid="1675" duration="200" />
   <frame tileid="1737" duration="200" />
  </animation>
 </tile>
 <tile id="1328">
  <animation>
   <frame tileid="1328" duration="200" />
   <frame tileid="1390" duration="200" />
   <frame tileid="1452" duration="200" />
   <frame tileid="1514" duration="200" />
   <frame tileid="1576" duration="200" />
   <frame tileid="1638" duration="200" />
   <frame tileid="1700" duration="200" />
   <frame tileid="1762" duration="200" />
  </animation>
 </tile>
 <tile id="1798">
  <animation>
   <frame tileid="1798" duration="200" />
   <frame tileid="1860" duration="200" />
   <frame tileid="1922" duration="200" />
   <frame tileid="1984" duration="200" />
   <frame tileid="2046" duration="200" />
   <frame tileid="2108" duration="200" />
   <frame tileid="2170" duration="200" />
   <frame tileid="2232" duration="200" />
  </animation>
 </tile>
 <tile id="1799">
  <animation>
   <frame tileid="1799" duration="200" />
   <frame tileid="1861" duration="200" />
   <frame tileid="1923" duration="200" />
   <frame tileid="1985" duration="200" />
   <frame tileid="2047" duration="200" />
   <frame tileid="2109" duration="200" />
   <frame tileid="2171" duration="200" />
   <frame tileid="2233" duration="200" />
  </animation>
 </tile>
</tileset>
