namespace Velmora;

/// <summary>What screens ask about the mail.</summary>
public partial interface IUserMailMapper;
