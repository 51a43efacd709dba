/*
 * Plays the reel machines until a wanted moment comes up and writes the screen to PNG files at
 * chosen frames. The pictures are there to be looked at, as nothing compares them. The random
 * numbers start from a fixed seed, and Reveal and Reach fail the test if 3000 spins do not bring
 * the moment.
 */
#include "ReelsGame.h"
namespace Kd521 { namespace {
class Shots : public ReelsGame { protected:
 void Shoot(const std::string& n){ game_.screen().Draw(); game_.screen().Draw(); game_.screen().display().renderer().Read().WritePng("/tmp/reels-art/"+n+".png"); }
 // `at` holds frame numbers counted from the symbol change. They must rise strictly, because the
 // next one is looked for only after the one before: {2, 10} gives picture 0 at frame 2 and
 // picture 1 at frame 10.
 void Reveal(const std::string& id,const std::string& n,std::vector<int> at){ Show(id); engine::Random r(3);
  // One machine must also have collected at least eight wilds before its reveal counts.
  for(int i=0;i<3000;++i){ auto s=stand_->machine().Draw("DEFAULT",stand_->machine().DrawRate(r),r); stand_->Spin(s,true); auto* hh=stand_->spinResultHandler().get(); bool ok=id!="SLOT_ROREVIRIZE_01"||hh->collectedWildList().size()>=8; if(stand_->isRevealing()&&ok){
     Until([&]{return stand_->panel()->state()>=SlotPanelState::ID::SYMBOL_CHANGE;}); int f=0,k=0; for(;f<=at.back();++f){ if(f==at[k]) {Shoot(n+std::to_string(k)); ++k;} Frame(); } return; }
   stand_->Stop(); Until([&]{return !stand_->panel()->IsSpinning();}); } FAIL(); }
 // Looks for a spin whose reach begins at reel 0, 1 or 2. Other spins are stopped and run out
 // before the next one.
 void Reach(const std::string& id,const std::string& n){ Show(id); engine::Random r(3);
  for(int i=0;i<3000;++i){ auto s=stand_->machine().Draw("DEFAULT",stand_->machine().DrawRate(r),r); stand_->Spin(s,true); auto* h=stand_->spinResultHandler().get(); if(h->reachStartReelNum()>=0&&h->reachStartReelNum()<3){
     Until([&]{ return stand_->panel()->object().FindBelow("Reach")||!stand_->panel()->IsSpinning(); }); for(int f=0;f<20;++f)Frame(); Shoot(n); return; }
   stand_->Stop(); Until([&]{return !stand_->panel()->IsSpinning();}); } FAIL(); }
};
TEST_F(Shots,Zizo){ Reveal("SLOT_ZIZORIV_01","zr",{2,10,16,22,60,100}); }
TEST_F(Shots,Fire){ Reveal("SLOT_ROREVIRIZE_01","fr",{3,8,20,40,52,60,100,160}); }
// Small wins are skipped before they are spun. The wait grows with the completed lines, so three
// lines give 6 + 4 * 3 = 18 frames before the first picture.
TEST_F(Shots,Win){ for(auto [id,n]:std::vector<std::pair<std::string,std::string>>{{"SLOT_FAFNIR_01","w0"},{"SLOT_ZIZORIV_01","w1"},{"SLOT_ROREVIRIZE_01","w2"}}){ Show(id); engine::Random r(5); for(int i=0;i<3000;++i){ auto s=stand_->machine().Draw("DEFAULT",stand_->machine().DrawRate(r),r); if(s.payout<150) continue; stand_->Spin(s,true); Until([&]{return !stand_->panel()->IsSpinning();}); for(int f=0;f<6+4*(int)stand_->spinResultHandler()->completePayLineList().size();++f)Frame(); Shoot(n); for(int f=0;f<12;++f)Frame(); Shoot(n+"b"); break; } } }
TEST_F(Shots,R1){ Reach("SLOT_FAFNIR_01","re0"); }
TEST_F(Shots,R2){ Reach("SLOT_ZIZORIV_01","re1"); }
TEST_F(Shots,R3){ Reach("SLOT_ROREVIRIZE_01","re2"); }
}}
