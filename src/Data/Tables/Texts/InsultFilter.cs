namespace Velmora.Data;

/// <summary>Finds and masks insults in texts. They are not case-sensitive.</summary>
sealed class InsultFilter(IEnumerable<InsultWord> rows)
{
    const char MaskCharacter = '●';

    // Replace the longest words first, so that no part of them remains. Leave out words that consist only of mask
    // characters: the search for them would never end.
    readonly string[] words =
    [
        .. rows.Select(static row => row.Word.Trim().ToLowerInvariant())
            .Where(static word => word.AsSpan().ContainsAnyExcept(MaskCharacter))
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
        var result = text.ToCharArray();
        var lower = text.ToLowerInvariant().ToCharArray();
        int wordIndex = 0;
        while (wordIndex < words.Length)
        {
            var word = words[wordIndex];
            int position = lower.AsSpan().IndexOf(word);
            if (position < 0)
            {
                wordIndex++;
                continue;
            }
            result.AsSpan(position, word.Length).Fill(MaskCharacter);
            lower.AsSpan(position, word.Length).Fill(MaskCharacter);
            // Start again, since the mask can complete an earlier word.
            wordIndex = 0;
        }
        return new(result);
    }
}
