namespace Velmora;

/// <summary>What screens ask about the chat.</summary>
public partial interface IUserChatMapper;
