namespace Velmora;

/// <summary>What screens ask about the days that the player came.</summary>
public partial interface IUserAttendMapper;
