using Orrik.Foundation;
using Orrik.Host;

namespace Velmora;

// How a line appears and goes.
partial class ScenarioDialog
{
    const double LongPress = 0.5;
    const double ReadSeconds = 0.5;

    double? pressedAt;
    bool isClicked;
    bool isPressing;

    static double LetterDelay => IsDoubleSpeed ? ScenarioPlayer.AddSpellDelay / 2 : ScenarioPlayer.AddSpellDelay;

    /// <summary>
    /// Types a line, and ends when the player has read it. A tap shows all of it, the next one goes on; a finger that
    /// stays runs through the lines.
    /// </summary>
    public IEnumerator<object?> PlayTalk(string text)
    {
        Object.Active = true;
        next.SetActive(false);
        caret.SetActive(false);
        isClicked = false;
        if (ScenarioPlayer.IsHeld)
            pressedAt ??= double.NegativeInfinity; // it runs through the next line, too
        words.Text = text.TrimEnd();
        int count = words.LetterCount;
        Show(0);
        for (double typed = 0; typed < count && !IsSkipped && !isClicked && !isPressing; Show((int)typed))
        {
            yield return null;
            typed = LetterDelay > 0 ? Math.Min(count, typed + Clock.Delta / LetterDelay) : count;
        }
        Show(count);
        isClicked = false;

        next.SetActive(true);
        caret.At(words.Object.X + words.PlaceOf(count).X, words.PlaceOf(count).Y - CaretDown);
        caret.SetActive(true);
        yield return Wait.Seconds(ReadSeconds);
        while (
            !isClicked
            && !isPressing
            && !IsSkipped
            && (!IsDoubleSpeed || ScenarioPlayer.Inst is { IsShowCancelPopup: true })
        )
            yield return null;
        if (isPressing)
            yield return Wait.Seconds(LetterDelay);
        caret.SetActive(false);
    }

    protected override void Frame()
    {
        if (!ScenarioPlayer.IsHeld)
            pressedAt = null; // one that came down elsewhere isn't told here
        isPressing = Clock.Time - pressedAt > LongPress;
    }

    void OnPress() => pressedAt = Clock.Time;

    void OnClick()
    {
        if (isPressing)
            return;
        if (!isClicked)
            VL2AudioPlayer.Play(eSoundList.SFX_Story_Touch);
        isClicked = true;
    }

    /// <summary>Uncovers the first letters, and keeps the line of the last one in sight.</summary>
    void Show(int letters)
    {
        words.LettersShown = letters;
        float down = words.PlaceOf(0).Y - words.PlaceOf(Math.Max(letters - 1, 0)).Y;
        page.Object.Y = Math.Max(0, MathF.Round(down / LineHeight) - (LineCount - 1)) * LineHeight;
    }
}
