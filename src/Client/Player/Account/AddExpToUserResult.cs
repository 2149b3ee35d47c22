namespace Velmora;

/// <summary>The player's level and experience points before and after a gain.</summary>
/// <param name="MaxExp">Experience points that the new level requires.</param>
public sealed record AddExpToUserResult(int PrevLevel, int PrevExp, int NewLevel, int NewExp, int DeltaExp, int MaxExp);
