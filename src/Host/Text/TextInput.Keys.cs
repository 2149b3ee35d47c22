using System.Globalization;

namespace Orrik.Host;

// Handles keys, the caret and the selection.
partial class TextInput
{
    int caret;

    // The other end of the selection. Equal to the caret if nothing is selected.
    int selectionAnchor;

    (int Start, int End) Selection => (Math.Min(caret, selectionAnchor), Math.Max(caret, selectionAnchor));

    /// <summary>Handles a key that was pressed or repeats.</summary>
    /// <param name="control">Whether the control key or the command key is held.</param>
    public void Press(Key key, bool shift = false, bool control = false)
    {
        // While text is being composed, the input method handles all keys.
        if (composed.Length > 0)
            return;
        // csharpier-ignore
        switch (key)
        {
            case Key.Left: MoveLeft(shift, control); break;
            case Key.Right: MoveRight(shift, control); break;
            case Key.Up when IsMultiline: MoveCaret(GetPositionInLine(-1), shift); break;
            case Key.Down when IsMultiline: MoveCaret(GetPositionInLine(1), shift); break;
            case Key.Home or Key.Up: MoveCaret(0, shift); break;
            case Key.End or Key.Down: MoveCaret(text.Length, shift); break;
            case Key.Backspace: Delete(FindPrevious(caret, control) - caret); break;
            case Key.Delete: Delete(FindNext(caret, control) - caret); break;
            case Key.Enter when IsMultiline && !control: Type("\n"); break;
            case Key.Enter: Submit(); break;
            case Key.Escape: Unfocus(); break;
            case Key.A when control: SelectAll(); break;
            case Key.C when control: Copy(); break;
            case Key.X when control: Cut(); break;
            case Key.V when control: Type(Platform.Device.Clipboard); break;
        }
    }

    // Without the shift key, the left and right keys first move the caret to the end of the selection.
    void MoveLeft(bool select, bool wholeWord)
    {
        bool leavesSelection = caret != selectionAnchor && !select;
        MoveCaret(leavesSelection ? Selection.Start : FindPrevious(caret, wholeWord), select);
    }

    void MoveRight(bool select, bool wholeWord)
    {
        bool leavesSelection = caret != selectionAnchor && !select;
        MoveCaret(leavesSelection ? Selection.End : FindNext(caret, wholeWord), select);
    }

    void SelectAll()
    {
        selectionAnchor = 0;
        caret = text.Length;
    }

    void MoveCaret(int position, bool select)
    {
        caret = position;
        if (!select)
            selectionAnchor = position;
        UpdateLabel();
    }

    /// <summary>
    /// Deletes the selection. If nothing is selected, deletes this many characters after the caret, or before it if the
    /// number is negative.
    /// </summary>
    void Delete(int count = 0)
    {
        if (caret == selectionAnchor)
            selectionAnchor = caret + count;
        var (start, end) = Selection;
        caret = selectionAnchor = start;
        SetText(text.Remove(start, end - start));
    }

    /// <summary>Copies the selection to the clipboard. Returns false if nothing is selected.</summary>
    bool Copy()
    {
        var (start, end) = Selection;
        if (start == end)
            return false;
        Platform.Device.Clipboard = text[start..end];
        return true;
    }

    void Cut()
    {
        if (Copy())
            Delete();
    }

    /// <summary>
    /// Returns the position after the next character or word. A visible character may consist of several code units.
    /// </summary>
    int FindNext(int position, bool wholeWord)
    {
        if (position >= text.Length)
            return text.Length;
        position += StringInfo.GetNextTextElementLength(text, position);
        while (wholeWord && position < text.Length && !IsWordStart(position))
            position++;
        return position;
    }

    /// <summary>Returns the position before the previous character or word.</summary>
    int FindPrevious(int position, bool wholeWord)
    {
        int previous = 0;
        for (int next = 0; next < position; next = FindNext(next, false))
            previous = next;
        while (wholeWord && previous > 0 && !IsWordStart(previous))
            previous--;
        return previous;
    }

    bool IsWordStart(int position) => char.IsWhiteSpace(text[position - 1]) && !char.IsWhiteSpace(text[position]);

    /// <summary>Returns the position above (-1) or below (1) the caret.</summary>
    int GetPositionInLine(int lineOffset)
    {
        var (top, height) = Label.GetCaret(caret);
        return Math.Min(Label.FindCharacter(top with { Y = top.Y + height * (0.5f + lineOffset) }), text.Length);
    }
}
