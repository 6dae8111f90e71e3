<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="screenmeadows" tilewidth="40" tileheight="40" tilecount="247" columns="13">
 <image source="../../../assets/sprites/tilesets/screenmeadows.png" width="520" height="760" />
 <tile id="79">
  <animation>
   <frame tileid="79" duration="200" />
   <frame tileid="83" duration="200" />
   <frame tileid="87" duration="200" />
   <frame tileid="109" duration="200" />
  </animation>
 </tile>
 <tile id="80">
  <animation>
   <frame tileid="80" duration="200" />
   <frame tileid="84" duration="200" />
   <frame tileid="88" duration="200" />
   <frame tileid="110" duration="200" />
  </animation>
 </tile>
 <tile id="81">
  <animation>
   <frame tileid="81" duration="200" />
   <frame tileid="85" duration="200" />
   <frame tileid="89" duration="200" />
   <frame tileid="111" duration="200" />
  </animation>
 </tile>
 <tile id="82">
  <animation>
   <frame tileid="82" duration="200" />
   <frame tileid="86" duration="200" />
   <frame tileid="90" duration="200" />
   <frame tileid="112" duration="200" />
  </animation>
 </tile>
 <tile id="92">
  <animation>
   <frame tileid="92" duration="200" />
   <frame tileid="96" duration="200" />
   <frame tileid="100" duration="200" />
   <frame tileid="122" duration="200" />
  </animation>
 </tile>
 <tile id="93">
  <animation>
   <frame tileid="93" duration="200" />
   <frame tileid="97" duration="200" />
   <frame tileid="101" duration="200" />
   <frame tileid="123" duration="200" />
  </animation>
 </tile>
 <tile id="94">
  <animation>
   <frame tileid="94" duration="200" />
   <frame tileid="98" duration="200" />
   <frame tileid="102" duration="200" />
   <frame tileid="124" duration="200" />
  </animation>
 </tile>
 <tile id="95">
  <animation>
   <frame tileid="95" duration="200" />
   <frame tileid="99" duration="200" />
   <frame tileid="103" duration="200" />
   <frame tileid="125" duration="200" />
  </animation>
 </tile>
</tileset>
