using System.Numerics;

namespace Orrik.Host;

// Shows a text letter by letter. The whole text is arranged at once, so that no word moves to the next line while it
// appears.
partial class Label
{
    /// <summary>How many letters are visible, or null for all.</summary>
    public int? VisibleLetterCount
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            runsChanged = true;
        }
    }

    /// <summary>The number of letters, without markup.</summary>
    public int LetterCount
    {
        get
        {
            UpdateLayout();
            return typesetting.Letters.Length;
        }
    }

    /// <summary>
    /// Returns the start of a letter on its baseline, in the coordinates of the label's object. For
    /// <see cref="LetterCount"/>, this is the end of the text.
    /// </summary>
    public Vector2 GetLetterPosition(int letter)
    {
        UpdateRuns();
        var position = typesetting.GetLetterStart(letter);
        return new(position.X, -position.Y);
    }
}
