/*
 * Draws the displays of a play with fixed values, without a running song. PlayDisplaysPage creates
 * the deck, the faces and the shared displays in Build and fills them in Started. The pages for
 * scores, adventures and duels override both methods, call the base first and then add their own
 * displays. That order matters, because the stars only exist after the base's Build.
 * PlayTimingPage stands apart and shows just a timing result.
 */
using Orrik.Foundation;
using Orrik.Host;
using SkiaSharp;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>
/// Base class of pages with the displays of a play in the middle of a song. Shows those that all modes share. The skill
/// of one star is active.
/// </summary>
abstract class PlayDisplaysPage : Page
{
    /// <summary>The character IDs of the deck, and how far the skill of each star is charged, from 0 to 1.</summary>
    static readonly (int Star, float Charge)[] deck = [(1, 1), (2, 0.55f), (220, 0), (70, 0.3f)];

    readonly SampleGame game = new();
    readonly UIInGame_HP hp = new();
    readonly UIInGame_Judgement2 judgement = new() { m_IsActive = true };
    readonly UIInGame_PerformanceSet performance = new();
    readonly UIInGame_SkillSystem skills = new();
    readonly UIInGame_LeaderSkillGauge_Circle leaderRing = new();

    /// <summary>
    /// Empty until Build; afterwards it has one entry for each entry of deck, in the same order, so
    /// one slot number fits both arrays.
    /// </summary>
    DeckListItem[] stars = [];

    protected internal override double SecondsBeforeScreenshot => 1.2;

    protected UIInGame_HP HP => hp;
    protected UIInGame_SkillSystem Skills => skills;

    /// <summary>
    /// Needs a slot from 0 to 3 and may only be called after the base's Build, since the array is
    /// empty before.
    /// </summary>
    protected CharacterDotImageBase GetFace(int slot) => new(stars[slot].CharacterData!.CharacterBase!, null);

    protected override void Build()
    {
        stars = [.. deck.Select(entry => new DeckListItem { CharacterData = game.CreateStar(entry.Star, 5, 40) })];
        for (int slot = 0; slot < stars.Length; slot++)
        {
            var star = stars[slot].CharacterData!.CharacterBase!;
            // Takes the position from the character system of the play, so the faces follow its
            // layout instead of numbers kept here.
            var position = CharacterSystem7.GetPosition(slot);
            var face = new StarFaceImage(170, 170);
            face.Show(star, null);
            Object.With(
                new Shape(180, 236, star.Element.GetColor(), 28)
                    .WithBorder(new(5, SKColors.White))
                    .With(face)
                    .At(position.X, position.Y)
            );
        }
        Object.With(hp, judgement, performance, skills, leaderRing, skills.m_LeaderSkillTypo);
    }

    protected override void Started()
    {
        // Sets full health first, so that the next call is a loss of 60 and not the first value.
        hp.SetHP(1_240, 1_240);
        hp.SetHP(1_180, 1_240);
        judgement.SetJudgement(VLDefine.ENUM_JUDGEMENT_AWESOMEPERFECT, 2);
        judgement.SetCombo(VLDefine.ENUM_JUDGEMENT_AWESOMEPERFECT, 128);
        // The deck is shown before the loop below sets the skill and charge of each slot.
        skills.ShowDeck(stars, leader: 0);
        leaderRing.ShowStar(stars[0].CharacterData!);
        leaderRing.SetLeaderSkillGauge(68, 0, 100);
        skills.SetLeaderIdx(0);
        for (int slot = 0; slot < deck.Length; slot++)
        {
            skills.SetSkillType(slot, stars[slot].CharacterData!.SkillData, null, isOneTime: false);
            skills.SetSkillGauge(slot, deck[slot].Charge);
        }
        // Index 2 is the star whose charge is 0 in deck, so its gauge is empty while its skill is
        // active.
        skills.OnActiveNormalSkill(2, "", "", null);
        skills.ActiveBuffIcon(SkillInvokeObjectType.Shield, SkillInvokeEffectType.Get);
        skills.ActiveBuffIcon(SkillInvokeObjectType.Gold, SkillInvokeEffectType.Get);
        // Names the same pair of types as the icon activated just before, so the 12 goes to the
        // gold icon and the shield stays without a number.
        skills.UpdateBuffEffect(SkillInvokeObjectType.Gold, SkillInvokeEffectType.Get, 12);
        performance.SetPerformance(0, 320);
        performance.SetPerformance(2, 410);
        // Only index 2 is marked as raised; index 0 keeps its normal color, so both looks can be
        // compared.
        performance.SetPerformacneColor_ByPerformanceUp(2, true);
    }

    protected override void Destroyed() => game.Dispose();
}

/// <summary>The displays of most modes: a score with grades, and a completed mission.</summary>
sealed class PlayScorePage : PlayDisplaysPage
{
    const int MaxScore = 715_000;

    readonly UIInGame_Score score = new();
    readonly UIInGame_Quest quest = new();

    protected override void Build()
    {
        base.Build();
        Object.With(score, quest);
    }

    protected override void Started()
    {
        base.Started();
        // About 614,900, which lies between the fourth limit below (572,000) and the fifth (about
        // 664,950).
        score.SetBestScore((int)(0.86f * MaxScore));
        score.InitializeScoreData(
            [
                (int)(0.3f * MaxScore),
                (int)(0.45f * MaxScore),
                (int)(0.62f * MaxScore),
                (int)(0.8f * MaxScore),
                (int)(0.93f * MaxScore),
            ],
            MaxScore
        );
        // Lies between 0.62 and 0.8 of the maximum, about 443,300 and 572,000, so three of the
        // five limits are passed.
        score.SetScore(486_250);
        score.SetColor_ByScoreBonus("+1,240");
        quest.Initialize(visible: true);
        quest.SetQuestName("Reach a combo of 100");
        // Matches the combo that the base has set on the judgement display and exceeds the goal of
        // 100, so the completion played next fits the numbers.
        quest.SetCurrentCombo(128);
        quest.PlayQuestCompleteAnimation();
    }
}

/// <summary>
/// The displays of an adventure: a score with three stars, and a handicap. The leader's skill starts.
/// </summary>
sealed class PlayAdventurePage : PlayDisplaysPage
{
    readonly UIInGame_Adventure score = new();
    readonly UIInGame_Handicap handicap = new();

    /// <summary>
    /// Earlier than the 1.2 seconds of the base, to catch the leader's skill while it starts.
    /// </summary>
    protected internal override double SecondsBeforeScreenshot => 0.5;

    protected override void Build()
    {
        base.Build();
        Object.With(score, handicap);
    }

    protected override void Started()
    {
        base.Started();
        // The score of 486,250 passes the first two limits but not the third, so the stars are
        // seen both reached and missing.
        score.InitializeScoreData([100_000, 400_000, 800_000], 0);
        score.SetScore(486_250);
        handicap.Initialize(visible: true);
        handicap.SetHandicapName("INGAME_HANDICAP_SKILL".UiLocalize());
        // Follows the base's Started, which has shown the deck and set the leader.
        Skills.OnActiveLeaderSkill(SkillInvokeObjectType.PerformanceAll, SkillInvokeEffectType.Increase, "", null);
    }
}

/// <summary>The displays of a duel, in which the opponent has the higher score.</summary>
sealed class PlayDuelPage : PlayDisplaysPage
{
    readonly UIInGame_PVPScore score = new();

    protected override void Build()
    {
        base.Build();
        Object.With(score);
        // Possible only after base.Build has added the health display, which here makes room for
        // the duel's score.
        HP.MoveBelowScore();
    }

    protected override void Started()
    {
        base.Started();
        score.SetRivalScoreMax(600_000);
        score.InitializeScoreData([], 0);
        // Both faces come from the page's own deck: slot 0 for the player and slot 2 in place of
        // an opponent.
        score.SetThumbnailTextures(GetFace(0), GetFace(2));
        score.SetScore(286_250);
        // Puts the opponent ahead by 115,850, still below the maximum of 600,000 set above.
        score.SetRivalScore(402_100);
    }
}

/// <summary>The result of a play that has measured the timing offset.</summary>
sealed class PlayTimingPage : Page
{
    readonly SampleGame game = new();
    readonly UIInGame_Calibration timing = new();

    protected override void Build() => Object.With(timing);

    protected override void Started() => timing.ShowResult(40);

    protected override void Destroyed() => game.Dispose();
}
