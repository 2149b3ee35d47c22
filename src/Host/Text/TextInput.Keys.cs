using System.Globalization;

namespace Orrik.Host;

partial class TextInput
{
    int caret;
    int anchor; // the selection lies between them

    (int Start, int End) Selection => (Math.Min(caret, anchor), Math.Max(caret, anchor));

    /// <summary>A key went down, or repeats. Control stands for the command key as well.</summary>
    public void Press(Key key, bool shift = false, bool control = false)
    {
        if (composed.Length > 0)
            return; // the input method has it
        // csharpier-ignore
        switch (key)
        {
            case Key.Left: Move(caret == anchor || shift ? Before(caret, control) : Selection.Start, shift); break;
            case Key.Right: Move(caret == anchor || shift ? After(caret, control) : Selection.End, shift); break;
            case Key.Up when ManyLines: Move(OtherLine(-1), shift); break;
            case Key.Down when ManyLines: Move(OtherLine(1), shift); break;
            case Key.Home or Key.Up: Move(0, shift); break;
            case Key.End or Key.Down: Move(text.Length, shift); break;
            case Key.Backspace: Delete(Before(caret, control) - caret); break;
            case Key.Delete: Delete(After(caret, control) - caret); break;
            case Key.Enter when ManyLines && !control: Type("\n"); break;
            case Key.Enter: Submit(); break;
            case Key.Escape: Unfocus(); break;
            case Key.A when control: (anchor, caret) = (0, text.Length); break;
            case Key.C when control: Copy(); break;
            case Key.X when control && Copy(): Delete(0); break;
            case Key.V when control: Type(Machine.Device.Clipboard); break;
        }
    }

    void Move(int to, bool select)
    {
        caret = to;
        if (!select)
            anchor = to;
        Show();
    }

    /// <summary>Deletes the selection, or so many characters from the caret where nothing is selected.</summary>
    void Delete(int count)
    {
        if (caret == anchor)
            anchor = caret + count;
        var (start, end) = Selection;
        caret = anchor = start;
        Change(text.Remove(start, end - start));
    }

    bool Copy()
    {
        var (start, end) = Selection;
        if (start == end)
            return false;
        Machine.Device.Clipboard = text[start..end];
        return true;
    }

    // What the player sees as one character may be several.
    int After(int at, bool word)
    {
        if (at >= text.Length)
            return text.Length;
        at += StringInfo.GetNextTextElementLength(text, at);
        while (word && at < text.Length && !IsWordStart(at))
            at++;
        return at;
    }

    int Before(int at, bool word)
    {
        int before = 0;
        for (int next = 0; next < at; next = After(next, false))
            before = next;
        while (word && before > 0 && !IsWordStart(before))
            before--;
        return before;
    }

    bool IsWordStart(int at) => char.IsWhiteSpace(text[at - 1]) && !char.IsWhiteSpace(text[at]);

    int OtherLine(int step)
    {
        var (top, height) = Label.CaretAt(caret);
        return Math.Min(Label.CharacterAt(top with { Y = top.Y + height * (0.5f + step) }), text.Length);
    }
}
