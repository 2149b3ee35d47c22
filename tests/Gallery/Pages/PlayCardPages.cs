using Orrik.Host;
using Velmora.Data;

namespace Velmora.Gallery;

/// <summary>Base class of pages that show a popup of a play, but without the play and its dark background.</summary>
abstract class PlayCardPage<T> : Page
    where T : Popup
{
    readonly SampleGame game = new();

    protected internal override double SecondsBeforeScreenshot => 1.2;

    protected static ICommonStageBase GetStage(SampleGame sampleGame) =>
        sampleGame.Tables.QuickPlayManager.GetQuickPlayStageBaseByStageId(15)!;

    protected override void Build()
    {
        var card = Popup.CreatePopup<T>(Object);
        Fill(card, game);
        card.Object.Active = true;
    }

    protected override void Destroyed() => game.Dispose();

    protected abstract void Fill(T card, SampleGame sampleGame);
}

sealed class PausePage : PlayCardPage<InGameScenePause>
{
    protected override void Fill(InGameScenePause card, SampleGame sampleGame) =>
        card.Show(GetStage(sampleGame), 486_250, RetryPayment.Get(StageModeType.Quick), 5);
}

sealed class ContinuePage : PlayCardPage<InGameSceneContinue>
{
    protected override void Fill(InGameSceneContinue card, SampleGame sampleGame)
    {
        card.Show(GetStage(sampleGame), 486_250, RetryPayment.Get(StageModeType.Rank), 1);
        card.ShowPrice(10);
    }
}

sealed class GameoverPage : PlayCardPage<InGameSceneGameover>
{
    protected override void Fill(InGameSceneGameover card, SampleGame sampleGame) =>
        card.Show(GetStage(sampleGame), 286_250);
}

/// <summary>The popup after a song of the story whose goal the player has missed.</summary>
sealed class FailedStoryPage : PlayCardPage<MainQuestFailedPopup>
{
    protected override void Fill(MainQuestFailedPopup card, SampleGame sampleGame) =>
        card.Show(
            "Momo",
            120_400,
            new(perfectPlus: 120, perfect: 30, good: 10, miss: 12, maxCombo: 54),
            [new(StageGoal.StageGoalType.GL_COMBO_MORE, 100)]
        );
}

/// <summary>
/// The explanations in the first songs of the story: a card about a type of note, a sentence, and an animated hand for
/// each side.
/// </summary>
sealed class PlayTutorialPage : Page
{
    readonly SampleGame game = new(onDemand: true);
    readonly InGameTutorialMessage note = new();
    readonly InGameTutorialMessage sentence = new();
    readonly InGameTutorialTouchGuide guide = new();

    protected internal override double SecondsBeforeScreenshot => 1.4;

    protected override void Build()
    {
        Object.With(note, sentence, guide);
        foreach (float x in (ReadOnlySpan<float>)[-470, 470])
            Object.With(
                new Shape(280, 180, null, Shape.Round)
                    .WithBorder(new(10, SkiaSharp.SKColors.White))
                    .At(x, PlayField.HitY)
            );
    }

    protected override void Started()
    {
        note.SetMessage(3);
        sentence.SetMessage(1);
        guide.PlayTutorialAnimation(false, new(-470, PlayField.HitY), (int)InGameTutorialTouchGuide.Type.Long);
        guide.PlayTutorialAnimation(true, new(470, PlayField.HitY), (int)InGameTutorialTouchGuide.Type.RightFlick);
    }

    protected override void Destroyed() => game.Dispose();
}
