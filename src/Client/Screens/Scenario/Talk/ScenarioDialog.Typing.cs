using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// Types the lines.
partial class ScenarioDialog
{
    /// <summary>Seconds after which a touch counts as held down.</summary>
    const double HoldSeconds = 0.5;

    /// <summary>Minimum number of seconds for which a complete line stays visible.</summary>
    const double MinReadSeconds = 0.5;

    double? pressTime;
    bool isClicked;
    bool isHeldDown;

    /// <summary>Whether the next line may follow without a tap.</summary>
    static bool CanContinueByItself => IsDoubleSpeed && ScenarioPlayer.Inst is not { IsShowCancelPopup: true };

    static double LetterDelay => IsDoubleSpeed ? ScenarioPlayer.AddSpellDelay / 2 : ScenarioPlayer.AddSpellDelay;

    /// <summary>
    /// Types a line, and ends when the player has read it. A tap completes the line, and the next one continues. While
    /// a finger is held down, the lines follow each other without pause.
    /// </summary>
    public IEnumerator<object?> PlayTalk(string text)
    {
        Object.Active = true;
        continueArrow.SetActive(false);
        caret.SetActive(false);
        isClicked = false;
        // The finger is still held down since the previous line.
        if (ScenarioPlayer.IsTouched)
            pressTime ??= double.NegativeInfinity;
        label.Text = text.TrimEnd();
        int count = label.LetterCount;
        ShowLetters(0);
        double typedCount = 0;
        while (typedCount < count && !IsSkipped && !isClicked && !isHeldDown)
        {
            yield return null;
            typedCount = LetterDelay > 0 ? Math.Min(count, typedCount + Clock.DeltaTime / LetterDelay) : count;
            ShowLetters((int)typedCount);
        }
        ShowLetters(count);
        isClicked = false;

        continueArrow.SetActive(true);
        var end = label.GetLetterPosition(count);
        caret.At(label.Object.X + end.X, end.Y - CaretOffsetY);
        caret.SetActive(true);
        yield return Wait.Seconds(MinReadSeconds);
        while (!isClicked && !isHeldDown && !IsSkipped && !CanContinueByItself)
            yield return null;
        if (isHeldDown)
            yield return Wait.Seconds(LetterDelay);
        caret.SetActive(false);
    }

    protected override void Frame()
    {
        // Polled, because this widget doesn't receive the release of a touch that began elsewhere.
        if (!ScenarioPlayer.IsTouched)
            pressTime = null;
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

    /// <summary>Shows the first letters, and scrolls to the line of the last one.</summary>
    void ShowLetters(int count)
    {
        label.VisibleLetterCount = count;
        float offset = label.GetLetterPosition(0).Y - label.GetLetterPosition(Math.Max(count - 1, 0)).Y;
        float line = MathF.Round(offset / LineHeight);
        page.Object.Y = Math.Max(0, line - (LineCount - 1)) * LineHeight;
    }
}
