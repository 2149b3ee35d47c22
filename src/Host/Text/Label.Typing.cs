using System.Numerics;

namespace Orrik.Host;

// For a text that appears letter by letter: it is set as a whole, so that no word jumps to the next line.
partial class Label
{
    /// <summary>How many letters are there to be seen; null for all.</summary>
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

    /// <summary>All letters, without markup.</summary>
    public int LetterCount
    {
        get
        {
            UpdateLayout();
            return typesetting.Letters.Length;
        }
    }

    /// <summary>
    /// Where the letter of this number begins on its base line, on the label's own plane. The count of all gives the
    /// end of the text.
    /// </summary>
    public Vector2 GetLetterPosition(int letter)
    {
        UpdateRuns();
        var position = typesetting.GetLetterStart(letter);
        return new(position.X, -position.Y);
    }
}
