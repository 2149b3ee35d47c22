namespace Velmora;

/// <summary>What learning did to a star. The exp is all that she was offered, also beyond her last level.</summary>
public sealed record AddExpToCharacterResult(int PrevLevel, int PrevExp, int NewLevel, int NewExp, int ExpDelta);
