<?xml version="1.0" encoding="UTF-8"?>
<tileset version="1.8" name="hearthgrove" tilewidth="40" tileheight="40" tilecount="247" columns="13">
 <image source="../../../assets/sprites/tilesets/hearthgrove.png" width="520" height="760" />
 <tile id="35">
  <animation>
   <frame tileid="35" duration="120" />
   <frame tileid="36" duration="120" />
   <frame tileid="37" duration="120" />
   <frame tileid="36" duration="120" />
  </animation>
 </tile>
 <tile id="94">
  <animation>
   <frame tileid="94" duration="160" />
   <frame tileid="95" duration="160" />
   <frame tileid="96" duration="160" />
  </animation>
 </tile>
 <tile id="117">
  <animation>
   <frame tileid="117" duration="120" />
   <frame tileid="120" duration="120" />
   <frame tileid="123" duration="120" />
   <frame tileid="120" duration="120" />
  </animation>
 </tile>
 <tile id="118">
  <animation>
   <frame tileid="118" duration="120" />
   <frame tileid="121" duration="120" />
   <frame tileid="124" duration="120" />
   <frame tileid="121" duration="120" />
  </animation>
 </tile>
 <tile id="119">
  <animation>
   <frame tileid="119" duration="120" />
   <frame tileid="122" duration="120" />
   <frame tileid="125" duration="120" />
   <frame tileid="122" duration="120" />
  </animation>
 </tile>
 <tile id="130">
  <animation>
   <frame tileid="130" duration="120" />
   <frame tileid="133" duration="120" />
   <frame tileid="136" duration="120" />
   <frame tileid="133" duration="120" />
  </animation>
 </tile>
 <tile id="131">
  <animation>
   <frame tileid="131" duration="120" />
   <frame tileid="134" duration="120" />
   <frame tileid="137" duration="120" />
   <frame tileid="134" duration="120" />
  </animation>
 </tile>
 <tile id="132">
  <animation>
   <frame tileid="132" duration="120" />
   <frame tileid="135" duration="120" />
   <frame tileid="138" duration="120" />
   <frame tileid="135" duration="120" />
  </animation>
 </tile>
 <tile id="143">
  <animation>
   <frame tileid="143" duration="120" />
   <frame tileid="146" duration="120" />
   <frame tileid="149" duration="120" />
   <frame tileid="146" duration="120" />
  </animation>
 </tile>
 <tile id="144">
  <animation>
   <frame tileid="144" duration="120" />
   <frame tileid="147" duration="120" />
   <frame tileid="150" duration="120" />
   <frame tileid="147" duration="120" />
  </animation>
 </tile>
 <tile id="145">
  <animation>
   <frame tileid="145" duration="120" />
   <frame tileid="148" duration="120" />
   <frame tileid="151" duration="120" />
   <frame tileid="148" duration="120" />
  </animation>
 </tile>
</tileset>
