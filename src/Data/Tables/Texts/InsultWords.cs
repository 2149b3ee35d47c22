namespace Velmora.Data;

/// <summary>Hides words that nobody wants to read, whatever their letter case.</summary>
sealed class InsultWords(IEnumerable<InsultWord> rows)
{
    const char Mask = '●';

    // The longest come first, so that no part of a word is left over. One that is nothing but masks would be found for
    // ever.
    readonly string[] words =
    [
        .. rows.Select(static row => row.Word.Trim().ToLowerInvariant())
            .Where(static word => word.AsSpan().ContainsAnyExcept(Mask))
            .Distinct()
            .OrderByDescending(static word => word.Length),
    ];

    public bool Contains(string text)
    {
        string lower = text.ToLowerInvariant();
        return Array.Exists(words, lower.Contains);
    }

    public string Replace(string text)
    {
        var shown = text.ToCharArray();
        var lower = text.ToLowerInvariant().ToCharArray();
        for (int i = 0; i < words.Length; i++)
        // A mask may complete a word that was passed already.
        for (int at; (at = lower.AsSpan().IndexOf(words[i])) >= 0; i = 0)
        {
            shown.AsSpan(at, words[i].Length).Fill(Mask);
            lower.AsSpan(at, words[i].Length).Fill(Mask);
        }
        return new(shown);
    }
}
