using System.Globalization;

namespace Orrik.Host;

partial class TextInput
{
    int caret;
    int selectionAnchor; // the selection lies between them

    (int Start, int End) Selection => (Math.Min(caret, selectionAnchor), Math.Max(caret, selectionAnchor));

    /// <summary>A key went down, or repeats. Control stands for the command key as well.</summary>
    public void Press(Key key, bool shift = false, bool control = false)
    {
        if (composed.Length > 0)
            return; // the input method has it
        // csharpier-ignore
        switch (key)
        {
            case Key.Left: MoveCaret(caret == selectionAnchor || shift ? FindPrevious(caret, control) : Selection.Start, shift); break;
            case Key.Right: MoveCaret(caret == selectionAnchor || shift ? FindNext(caret, control) : Selection.End, shift); break;
            case Key.Up when IsMultiline: MoveCaret(GetPositionInLine(-1), shift); break;
            case Key.Down when IsMultiline: MoveCaret(GetPositionInLine(1), shift); break;
            case Key.Home or Key.Up: MoveCaret(0, shift); break;
            case Key.End or Key.Down: MoveCaret(text.Length, shift); break;
            case Key.Backspace: Delete(FindPrevious(caret, control) - caret); break;
            case Key.Delete: Delete(FindNext(caret, control) - caret); break;
            case Key.Enter when IsMultiline && !control: Type("\n"); break;
            case Key.Enter: Submit(); break;
            case Key.Escape: Unfocus(); break;
            case Key.A when control: (selectionAnchor, caret) = (0, text.Length); break;
            case Key.C when control: Copy(); break;
            case Key.X when control && Copy(): Delete(0); break;
            case Key.V when control: Type(Platform.Device.Clipboard); break;
        }
    }

    void MoveCaret(int position, bool select)
    {
        caret = position;
        if (!select)
            selectionAnchor = position;
        UpdateLabel();
    }

    /// <summary>Deletes the selection, or so many characters from the caret where nothing is selected.</summary>
    void Delete(int count)
    {
        if (caret == selectionAnchor)
            selectionAnchor = caret + count;
        var (start, end) = Selection;
        caret = selectionAnchor = start;
        SetText(text.Remove(start, end - start));
    }

    bool Copy()
    {
        var (start, end) = Selection;
        if (start == end)
            return false;
        Platform.Device.Clipboard = text[start..end];
        return true;
    }

    // What the player sees as one character may be several.
    int FindNext(int position, bool wholeWord)
    {
        if (position >= text.Length)
            return text.Length;
        position += StringInfo.GetNextTextElementLength(text, position);
        while (wholeWord && position < text.Length && !IsWordStart(position))
            position++;
        return position;
    }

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

    int GetPositionInLine(int lineOffset)
    {
        var (top, height) = Label.GetCaret(caret);
        return Math.Min(Label.FindCharacter(top with { Y = top.Y + height * (0.5f + lineOffset) }), text.Length);
    }
}
