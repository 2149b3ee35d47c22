namespace Velmora;

/// <summary>What screens ask about the regions.</summary>
public partial interface IUserSectorMapper;
