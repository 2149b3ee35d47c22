using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// How a line appears and goes.
partial class ScenarioDialog
{
    const double HoldSeconds = 0.5;
    const double MinReadSeconds = 0.5;

    double? pressTime;
    bool isClicked;
    bool isHeldDown;

    static double LetterDelay => IsDoubleSpeed ? ScenarioPlayer.AddSpellDelay / 2 : ScenarioPlayer.AddSpellDelay;

    /// <summary>
    /// Types a line, and ends when the player has read it. A tap shows all of it, the next one goes on; a finger that
    /// stays runs through the lines.
    /// </summary>
    public IEnumerator<object?> PlayTalk(string text)
    {
        Object.Active = true;
        continueArrow.SetActive(false);
        caret.SetActive(false);
        isClicked = false;
        if (ScenarioPlayer.IsTouched)
            pressTime ??= double.NegativeInfinity; // it runs through the next line, too
        label.Text = text.TrimEnd();
        int count = label.LetterCount;
        ShowLetters(0);
        for (
            double typedCount = 0;
            typedCount < count && !IsSkipped && !isClicked && !isHeldDown;
            ShowLetters((int)typedCount)
        )
        {
            yield return null;
            typedCount = LetterDelay > 0 ? Math.Min(count, typedCount + Clock.DeltaTime / LetterDelay) : count;
        }
        ShowLetters(count);
        isClicked = false;

        continueArrow.SetActive(true);
        caret.At(label.Object.X + label.GetLetterPosition(count).X, label.GetLetterPosition(count).Y - CaretOffsetY);
        caret.SetActive(true);
        yield return Wait.Seconds(MinReadSeconds);
        while (
            !isClicked
            && !isHeldDown
            && !IsSkipped
            && (!IsDoubleSpeed || ScenarioPlayer.Inst is { IsShowCancelPopup: true })
        )
            yield return null;
        if (isHeldDown)
            yield return Wait.Seconds(LetterDelay);
        caret.SetActive(false);
    }

    protected override void Frame()
    {
        if (!ScenarioPlayer.IsTouched)
            pressTime = null; // one that came down elsewhere isn't told here
        isHeldDown = Clock.Time - pressTime > HoldSeconds;
    }

    void OnPress() => pressTime = Clock.Time;

    void OnClick()
    {
        if (isHeldDown)
            return;
        if (!isClicked)
            VL2AudioPlayer.Play(eSoundList.SFX_Story_Touch);
        isClicked = true;
    }

    /// <summary>Uncovers the first letters, and keeps the line of the last one in sight.</summary>
    void ShowLetters(int count)
    {
        label.VisibleLetterCount = count;
        float offset = label.GetLetterPosition(0).Y - label.GetLetterPosition(Math.Max(count - 1, 0)).Y;
        page.Object.Y = Math.Max(0, MathF.Round(offset / LineHeight) - (LineCount - 1)) * LineHeight;
    }
}
