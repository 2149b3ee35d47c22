namespace Velmora;

/// <summary>What screens ask about rank play.</summary>
public partial interface IUserRankPlayMapper;
