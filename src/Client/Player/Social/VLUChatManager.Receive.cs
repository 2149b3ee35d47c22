using Orrik.Host;

namespace Velmora;

// What comes from others. Their names and words are stripped of all that would colour or link them.
partial class VLUChatManager
{
    /// <summary>What a player has done with a star.</summary>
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

    /// <summary>A star that the tables don't know is no news.</summary>
    public void ReceiveNotifyGetCharacter(int senderGuid, string senderNick, int characterBaseId)
    {
        if (characterMapper.GetCharacterBase(characterBaseId) != null)
            Add(
                new GetCharacterContext(
                    Markup.Strip(senderNick),
                    GetLinkId(senderGuid),
                    userCharacterMapper.GetDummyCharacterData(characterBaseId)
                )
            );
    }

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
        var (name, guid) = (Markup.Strip(senderNick), GetLinkId(senderGuid));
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

    static int GetLinkId(int guid) => IsMe(guid) ? 0 : guid;
}
