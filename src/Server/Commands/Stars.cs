using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the player's stars, and for likes and letters that players give to stars.</summary>
static class StarCommands
{
    [Command("character.getCharacterInvenList")]
    static object GetCharacterInvenList(Player player) => new { characterInvenList = player.GetAll<Star>() };

    [Command("character.getCharacterIllustList")]
    static object GetCharacterIllustList(Player player) =>
        new
        {
            character_illust_list = player
                .GetAll<CollectedStar>()
                .Select(static star => new { character_id = star.CharacterId }),
        };

    [Command("character.getCharacterCostumeList")]
    static object GetCharacterCostumeList(Player player) =>
        new { costumeList = player.GetAll<Costume>().Select(static costume => costume.CostumeId) };

    /// <summary>Chooses the star who represents the player. Supporting stars can't be chosen.</summary>
    [Command("character.setRepresentativeCharacter")]
    static object SetRepresentativeCharacter(Player player, int starId)
    {
        bool status =
            player.Find<Star>(starId) is { } star
            && player.Server.GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Property
                is not (null or PropertyType.Support);
        if (status && player.Account.RepresentativeStar != starId)
        {
            player.Account.RepresentativeStar = starId;
            player.Report(QuestEvents.RepresentativeStarChanged);
        }
        return new { status };
    }

    /// <summary>Locks or unlocks a star. The representative star can't be sold anyway, so she needs no lock.</summary>
    [Command("character.setCharacterLocking")]
    static object SetCharacterLocking(Player player, int starId)
    {
        if (starId == player.Account.RepresentativeStar || player.Find<Star>(starId) is not { } star)
            return new { status = false };
        star.IsLocking = !star.IsLocking;
        player.Put(star);
        if (star.IsLocking)
            player.Report(QuestEvents.StarLocked);
        return new { status = true };
    }

    /// <summary>
    /// Changes a star's costume. Every star has a default costume, and another one once she is awakened.
    /// </summary>
    [Command("character.setCharacterCostume")]
    static object SetCharacterCostume(Player player, int costumeId, int starId)
    {
        var star =
            player.Find<Star>(starId) ?? throw CommandException.InvalidRequest($"The player has no star {starId}.");
        bool status = costumeId switch
        {
            Star.DefaultCostumeId => true,
            GameData.AwakenedCostumeId => star.IsAwakening,
            _ => player.Has<Costume>(costumeId)
                && player.Server.GameData.Tables.CostumeManager.GetCostume(costumeId)?.CharacterId == star.CharacterId,
        };
        if (status)
        {
            star.CostumeId = costumeId;
            player.Put(star);
        }
        return new { status };
    }

    /// <summary>Returns the likes of stars. The percentage is relative to the star with the most likes.</summary>
    [Command("character.getLikeCharacter")]
    static object GetLikeCharacter(Call call, Player player, int[] characterIds)
    {
        var likes = Fans.GetLikes(call.Store, call.Server.GameData);
        int maxLikes = Math.Max(1, likes.Values.DefaultIfEmpty().Max());
        return new
        {
            characterList = characterIds
                .Distinct()
                .Where(characterId => Exists(call, characterId))
                .Select(characterId => new
                {
                    character_id = characterId,
                    like_count = likes.GetValueOrDefault(characterId),
                    like_percent = (int)(likes.GetValueOrDefault(characterId) * 100L / maxLikes),
                    like_yn = player.Has<LikedStar>(characterId) ? "Y" : "N",
                }),
        };
    }

    [Command("character.setLikeCharacter")]
    static object SetLikeCharacter(Player player, int characterId, bool isLiked)
    {
        bool status = player.Has<CollectedStar>(characterId) && player.Has<LikedStar>(characterId) != isLiked;
        if (status && isLiked)
            player.Put(new LikedStar { CharacterId = characterId });
        else if (status)
            player.Remove<LikedStar>(characterId);
        return new { status };
    }

    [Command("character.getCommentCharacter")]
    static object GetCommentCharacter(Call call, Player player, int characterId) =>
        new
        {
            commentList = Fans.GetLetters(call.Store, call.Server.GameData, characterId, player.Guid),
            myCommentList = player.Find<Letter>(characterId) is { } ownLetter
                ? new[] { Fans.ToReply(ownLetter, player.Identity.Nickname) }
                : [],
        };

    /// <summary>Writes a letter to a star. It replaces the player's previous letter to her.</summary>
    [Command("character.setCommentCharacter")]
    static object SetCommentCharacter(Call call, Player player, int characterId, string text)
    {
        text = text.Trim();
        if (!Exists(call, characterId))
            throw CommandException.InvalidRequest($"The star {characterId} doesn't exist.");
        if (text.Length is < 1 or > Letter.MaxLength)
            return new { status = false };
        var representative = player.Find<Star>(player.Account.RepresentativeStar);
        player.Put(
            new Letter
            {
                CharacterId = characterId,
                Number = Fans.GetNextNumber(call.Store),
                Leader = representative?.CharacterId ?? 0,
                Costume = representative?.CostumeId ?? Star.DefaultCostumeId,
                Text = text,
            }
        );
        return new { status = true };
    }

    /// <summary>Reports a letter. Each player can report a letter once.</summary>
    [Command("character.setCommentCharacterAccusation")]
    static object SetCommentCharacterAccusation(Call call, Player player, int letterId)
    {
        bool status =
            !player.Has<ReportedLetter>(letterId) && Fans.HasLetter(call.Store, call.Server.GameData, letterId);
        if (status)
            player.Put(new ReportedLetter { Number = letterId });
        return new { status };
    }

    static bool Exists(Call call, int id) => call.Server.GameData.Tables.CharacterManager.GetCharacterBase(id) != null;
}
