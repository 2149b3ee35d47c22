namespace Velmora;

/// <summary>The level and experience of a star before and after she has gained experience.</summary>
/// <param name="ExpDelta">
/// The experience that was added, including any part beyond the highest level, which is lost.
/// </param>
public sealed record AddExpToCharacterResult(int PrevLevel, int PrevExp, int NewLevel, int NewExp, int ExpDelta);
