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
        const int maxGrade = 6;
        if (characterMapper.GetCharacterBase(characterBaseId) == null)
            return;
        // A star who has just reached the highest grade is awakened, and starts again at level 1.
        bool isGradeUp = type == StarAchievement.GradeUp;
        var star = userCharacterMapper.GetDummyGradeCharacterData(
            characterBaseId,
            isGradeUp ? maxGrade : grade,
            awaken || isGradeUp || type == StarAchievement.Awaken,
            costumeId,
            isGradeUp ? 1 : level,
            skillLevel,
            statUpLevel,
            superStatUpLevel,
            typeLevel
        );
        string name = Markup.Strip(senderNick);
        int guid = GetLinkId(senderGuid);
        ChatContextBase? line = type switch
        {
            StarAchievement.Awaken => new GetCharacterAwakenContext(name, guid, star),
            StarAchievement.GradeUp => new GetGrade6CharacterContext(name, guid, star),
            StarAchievement.StatUp => new Upgrade9CharacterContext(name, guid, star),
            StarAchievement.SuperStatUp => new UpgradeSuperStatUp9CharacterContext(name, guid, star),
            _ => null,
        };
        if (line != null)
            Add(line);
    }

    /// <summary>Returns the ID for a chat line, which is 0 for this player.</summary>
    static int GetLinkId(int guid) => IsMe(guid) ? 0 : guid;
}
