namespace Velmora;

/// <summary>What screens ask about tours.</summary>
public partial interface IUserTourMapper;
