using Orrik.Host;

namespace Velmora;

// Messages from other players. All markup is removed from their names and texts.
partial class VLUChatManager
{
    /// <summary>Achievements with stars that are announced in the chat.</summary>
    public enum StarAchievement
    {
        None,
        Awaken,
        GradeUp,
        StatUp,
        SuperStatUp,
    }

    static bool IsMe(int guid) => guid == ClientAuthInfo.Instance.Guid;

    public void ReceiveChat(string senderNick, int senderGuid, string message)
    {
        if (!IsMe(senderGuid) && !IsUserBlocked(senderGuid))
            Add(new ChattingContext(Markup.Strip(senderNick), senderGuid, Markup.Strip(message)));
    }

    public void ReceivePrivateChat(string senderNick, int senderGuid, string message)
    {
        if (IsUserBlocked(senderGuid))
            return;
        WebRequest2.UI.PlaySound(eSoundList.SFX_Whisper);
        Add(new ChattingPrivateReceiveContext(Markup.Strip(senderNick), senderGuid, Markup.Strip(message)));
    }

    public void ReceivePrivateChatFail() => AddNotice("WHISPER_SEND_FAILED_OFFLINE");

    /// <summary>Announces that a player has obtained a star. Ignores stars that no table contains.</summary>
    public void ReceiveNotifyGetCharacter(int senderGuid, string senderNick, int characterBaseId)
    {
        if (characterMapper.GetCharacterBase(characterBaseId) == null)
            return;
        var star = userCharacterMapper.GetDummyCharacterData(characterBaseId);
        Add(new GetCharacterContext(Markup.Strip(senderNick), GetLinkId(senderGuid), star));
    }

    /// <summary>Announces that a player has improved a star. Ignores stars that no table contains.</summary>
    public void ReceiveNotifyRaiseCharacter(
        int senderGuid,
        string senderNick,
        int characterBaseId,
        StarAchievement type,
        int grade,
        bool awaken,
        int costumeId,
        int level,
        int skillLevel,
        int statUpLevel,
        int typeLevel,
        int superStatUpLevel
    )
    {
        const int MaxGrade = 6;
        if (characterMapper.GetCharacterBase(characterBaseId) == null)
            return;
        string name = Markup.Strip(senderNick);
        int guid = GetLinkId(senderGuid);
        ChatContextBase? line = type switch
        {
            StarAchievement.Awaken => new GetCharacterAwakenContext(name, guid, CreateStar(grade, awaken: true, level)),
            StarAchievement.GradeUp => new GetGrade6CharacterContext(
                name,
                guid,
                CreateStar(MaxGrade, awaken: true, level: 1)
            ),
            StarAchievement.StatUp => new Upgrade9CharacterContext(name, guid, CreateStar(grade, awaken, level)),
            StarAchievement.SuperStatUp => new UpgradeSuperStatUp9CharacterContext(
                name,
                guid,
                CreateStar(grade, awaken, level)
            ),
            _ => null,
        };
        if (line != null)
            Add(line);

        CharacterData CreateStar(int grade, bool awaken, int level) =>
            userCharacterMapper.GetDummyGradeCharacterData(
                characterBaseId,
                grade,
                awaken,
                costumeId,
                level,
                skillLevel,
                statUpLevel,
                superStatUpLevel,
                typeLevel
            );
    }

    /// <summary>Returns the ID for a chat line, which is 0 for this player.</summary>
    static int GetLinkId(int guid) => IsMe(guid) ? 0 : guid;
}
