namespace Velmora;

/// <summary>What a gain did to the account. The last number is what the new level takes.</summary>
public sealed record AddExpToUserResult(int PrevLevel, int PrevExp, int NewLevel, int NewExp, int DeltaExp, int MaxExp);
