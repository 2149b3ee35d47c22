namespace Velmora;

/// <summary>What screens ask about friends.</summary>
public partial interface IUserSocialMapper;
