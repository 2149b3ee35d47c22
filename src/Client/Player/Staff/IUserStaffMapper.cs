namespace Velmora;

/// <summary>What screens ask about the staff.</summary>
public partial interface IUserStaffMapper;
