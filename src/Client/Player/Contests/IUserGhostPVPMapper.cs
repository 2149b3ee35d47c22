namespace Velmora;

/// <summary>What screens ask about ghost PVP.</summary>
public partial interface IUserGhostPVPMapper;
