namespace Velmora;

/// <summary>A line of the chat.</summary>
public abstract record ChatContextBase;

/// <summary>Text that is shown as it is.</summary>
public sealed record RawChattingContext(string Text) : ChatContextBase;

/// <summary>Something that the game has to say.</summary>
public sealed record ChattingNoticeContext(string Text) : ChatContextBase;

public sealed record ChattingContext(string Nickname, int Guid, string Message) : ChatContextBase;
public sealed record ChattingMyContext(string Nickname, string Message) : ChatContextBase;

/// <summary>A whisper to somebody.</summary>
public sealed record ChattingPrivateSendContext(string Nickname, int Guid, string Message) : ChatContextBase;

public sealed record ChattingPrivateReceiveContext(string Nickname, int Guid, string Message) : ChatContextBase;

/// <summary>The channel that the player has come to.</summary>
public sealed record ChattingConnectNotifyContext(ClientAuthInfo.NationType Nation, int Channel) : ChatContextBase;

/// <summary>Somebody has a star to be proud of. The player herself has the number 0.</summary>
public abstract record StarNewsContext(string Nickname, int Guid, CharacterData Star) : ChatContextBase;

public sealed record GetCharacterContext(string Nickname, int Guid, CharacterData Star) : StarNewsContext(Nickname, Guid, Star);
public sealed record GetCharacterAwakenContext(string Nickname, int Guid, CharacterData Star) : StarNewsContext(Nickname, Guid, Star);
public sealed record GetGrade6CharacterContext(string Nickname, int Guid, CharacterData Star) : StarNewsContext(Nickname, Guid, Star);
public sealed record Upgrade9CharacterContext(string Nickname, int Guid, CharacterData Star) : StarNewsContext(Nickname, Guid, Star);
public sealed record UpgradeSuperStatUp9CharacterContext(string Nickname, int Guid, CharacterData Star) : StarNewsContext(Nickname, Guid, Star);
