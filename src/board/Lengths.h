#pragma once

#include <cstdint>

namespace olvara::board {

// The board's time: a sixtieth of a second.
using Steps = int;
constexpr int kStepsASecond = 60;

// Whole steps that hold so many microseconds. Every wait rounds up by itself; sums are sums of steps.
constexpr Steps steps(std::int64_t microseconds) { return static_cast<Steps>((microseconds * kStepsASecond + 999'999) / 1'000'000); }

// How long everything takes that the rules wait for. Clips and flights are as long as said here, not the other way round: a
// picture that comes late or never changes no board. The content's test holds the clips against these numbers.

// Moving
constexpr std::int64_t kCellTime = 132'000;           // microseconds from one cell to the next
constexpr Steps kSwap = steps(kCellTime);
constexpr Steps kFallAslant = steps(186'676);
constexpr Steps kFirstEntrance = steps(kCellTime * 16 / 10); // a column's first new piece starts this much higher
constexpr Steps kNextEntrance = steps(kCellTime * 13 / 10);
constexpr double kFirstEntranceHeight = 1.6; // cells
constexpr double kNextEntranceHeight = 1.3;
constexpr Steps kTeleport = steps(kCellTime);
constexpr Steps kBeforeReshuffle = steps(1'000'000);
constexpr Steps kReshuffle = steps(12 * kCellTime);

// Going
constexpr std::int64_t kGoingTime = 440'000; // microseconds; what has hit a piece makes it faster or slower
constexpr Steps kGoing = steps(kGoingTime);
constexpr std::int64_t kCellFreeTime = 110'000; // from then until the cell is free
constexpr Steps kCollectedAtOnce = steps(44'000);
constexpr Steps kStoneGoing = steps(275'000);
constexpr Steps kWebGoing = steps(275'000);
constexpr Steps kMinionGoing = steps(1'000'000);
constexpr Steps kDollFalling = steps(500'000);
constexpr Steps kDollGoing = steps(352'000);
constexpr Steps kJugBreaking = 30;    // "Board_Milk" jugHit, 30 frames a second
constexpr Steps kEggCracking = 35;    // "Board_egg2" remove, 24
constexpr Steps kShellGoing = 35;     // "Board_eggShell" remove, 24
constexpr Steps kMagicBallGoing = 40; // "Board_magicBall1" to 6 break, 24
constexpr Steps kSurpriseWaits = steps(300'000); // out of a glass ball, until it can be seen
constexpr Steps kStoneCracking = 30;  // "Board_stone1" to 5 remove, 24
constexpr Steps kRaspberryBurst = 23; // "gems/raspberryBreak", 24
constexpr Steps kAfterRaspberries = steps(800'000);
constexpr Steps kStoneMushroomShrinking = 10;
constexpr Steps kMushroomShrinking = 5;

// Blasts
constexpr std::int64_t kBetweenVictimsTime = 50'000; // of a line, microseconds
constexpr Steps kWrappedBlast = steps(2'200);
constexpr Steps kDiagonalBlast = steps(22'000);
constexpr Steps kWholeBoardBlast = steps(22'000);
constexpr std::int64_t kCrossWithLineTime = 100'000; // both wait for each other
constexpr std::int64_t kBetweenBigBlastTime = 10'000;
constexpr Steps kColourBlast = steps(500'000);
constexpr Steps kColourWithSpecialRest = steps(200'000);
constexpr Steps kArmed = steps(2'500'000); // a piece glows before it goes off
constexpr Steps kWhileMoving = steps(100'000); // it tries again
constexpr Steps kStumpsSlide = steps(330'000);
constexpr Steps kShield = steps(1'000'000); // of a special made out of another

// The obstacles' turn
constexpr Steps kBeforeBelts = steps(100'000);
constexpr Steps kBelt = steps(800'000);
constexpr Steps kSpinner = steps(1'100'000);
constexpr Steps kBullPerPiece = steps(150'000);
constexpr Steps kTurnBomb = steps(700'000);
constexpr Steps kCoveredTurnBomb = steps(1'000'000);
constexpr Steps kBossAims = 10;
constexpr Steps kBossThrow = steps(600'000);
constexpr Steps kWebThrow = steps(1'000'000);
constexpr Steps kBeforeDollStep = steps(350'000);
constexpr Steps kDollStep = steps(550'000);
constexpr Steps kBeforeMinion = steps(150'000);
constexpr Steps kBeforeNewMinion = steps(500'000);
constexpr Steps kMinionFlight = steps(770'000);
constexpr Steps kMinionSting = steps(500'000);
constexpr Steps kBucketThrow = steps(1'100'000);
constexpr Steps kNestSpit = steps(800'000);
constexpr Steps kPigDigs = 40;       // "gems/moleappear" backwards, 12
constexpr Steps kCannonShot = 40;    // "Board_Cannon" shoot0, 30
constexpr Steps kMushroomThrow = steps(1'100'000);

// Boosters
constexpr Steps kHammer = 48; // "Helpers_Hammer" hit, 30
constexpr Steps kWand = 34;   // then it has touched the piece
constexpr Steps kTorpedoFirstRow = 51;
constexpr Steps kTorpedoPerRow = 10;
constexpr Steps kTorpedo = steps(2'500'000);
constexpr Steps kSubmarineLastColumn = 57;
constexpr Steps kSubmarinePerColumn = 9;
constexpr Steps kSubmarine = steps(3'500'000);
constexpr Steps kBoosterFlight = steps(2'000'000);
constexpr Steps kAfterBoosters = steps(1'000'000);

// The end
constexpr Steps kFinale = 68; // "grandFinaleAnim" play, 30
constexpr Steps kWithoutFinale = steps(500'000);
constexpr Steps kBetweenBombs = steps(200'000);
constexpr Steps kBombFlight = steps(500'000);
constexpr Steps kBetweenBlows = steps(550'000);

// Tasks
constexpr Steps kPerFlyDelay = steps(100'000); // pieces that are collected together fly off one after another
constexpr Steps kBossHit = 51;

} // namespace olvara::board
