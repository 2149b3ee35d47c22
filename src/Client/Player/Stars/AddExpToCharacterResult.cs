namespace Velmora;

/// <summary>The level and experience of a star before and after she has gained experience.</summary>
/// <param name="ExpDelta">
/// The experience that was gained, including the part that was lost because she has reached her highest level.
/// </param>
public sealed record AddExpToCharacterResult(int PrevLevel, int PrevExp, int NewLevel, int NewExp, int ExpDelta);
