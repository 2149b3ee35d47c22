namespace Velmora;

/// <summary>What screens ask about the shops.</summary>
public partial interface IUserShopMapper;
