/*
 * Serves the star collection: lists, representative, locks and costumes, along with likes and
 * letters. What belongs to one player is read and stored through the player object, while Fans
 * gathers likes and letters from the store shared by players. Most refusals are a false status;
 * some unknown ids throw instead. Changed stars have to be put back with Put.
 */
using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for the player's stars, and for likes and letters that players give to stars.</summary>
static class StarCommands
{
    [Command("character.getCharacterInvenList")]
    static GetCharacterInvenListResponse GetCharacterInvenList(Player player) =>
        new() { CharacterInvenList = [.. player.GetAll<Star>()] };

    [Command("character.getCharacterIllustList")]
    static GetCharacterIllustListResponse GetCharacterIllustList(Player player) =>
        new() { CharacterIllustList = [.. player.GetAll<CollectedStar>()] };

    [Command("character.getCharacterCostumeList")]
    static GetCharacterCostumeListResponse GetCharacterCostumeList(Player player) =>
        new() { MyCostumeIdList = player.GetAll<Costume>().ConvertAll(static costume => costume.CostumeId) };

    /// <summary>Chooses the star who represents the player. Supporting stars can't be chosen.</summary>
    [Command("character.setRepresentativeCharacter")]
    static StatusResponse SetRepresentativeCharacter(Player player, int starId)
    {
        // A missing star, a missing table row and the Support property all give false, because the
        // pattern rejects null as well.
        bool status =
            player.Find<Star>(starId) is { } star
            && player.Server.GameData.Tables.CharacterManager.GetCharacterBase(star.CharacterId)?.Property
                is not (null or PropertyType.Support);
        // Choosing the current representative again succeeds, but isn't reported as a change, so
        // it can't count for quests.
        if (status && player.Account.RepresentativeStar != starId)
        {
            player.Account.RepresentativeStar = starId;
            player.Report(QuestEvents.RepresentativeStarChanged);
        }
        return new() { Status = status };
    }

    /// <summary>Locks or unlocks a star. The representative star can't be sold anyway, so she needs no lock.</summary>
    [Command("character.setCharacterLocking")]
    static StatusResponse SetCharacterLocking(Player player, int starId)
    {
        // The command toggles, so the game doesn't say which state it wants. A refusal leaves the
        // lock as it was.
        if (starId == player.Account.RepresentativeStar || player.Find<Star>(starId) is not { } star)
            return new() { Status = false };
        star.IsLocked = !star.IsLocked;
        player.Put(star);
        // Only locking is reported, not unlocking.
        if (star.IsLocked)
            player.Report(QuestEvents.StarLocked);
        return new() { Status = true };
    }

    /// <summary>
    /// Changes a star's costume. Every star has a default costume, and another one once she is awakened.
    /// </summary>
    [Command("character.setCharacterCostume")]
    static StatusResponse SetCharacterCostume(Player player, int costumeId, int starId)
    {
        var star =
            player.Find<Star>(starId) ?? throw CommandException.InvalidRequest($"The player has no star {starId}.");
        // The first two costumes need no purchase record. Any other must be owned and made for
        // this character, so a costume of another star is refused even if the player has it.
        bool status = costumeId switch
        {
            Star.DefaultCostumeId => true,
            GameData.AwakenedCostumeId => star.IsAwaken,
            _ => player.Has<Costume>(costumeId)
                && player.Server.GameData.Tables.CostumeManager.GetCostume(costumeId)?.CharacterId == star.CharacterId,
        };
        if (status)
        {
            star.CostumeId = costumeId;
            player.Put(star);
        }
        return new() { Status = status };
    }

    /// <summary>Returns the likes of stars. The percentage is relative to the star with the most likes.</summary>
    [Command("character.getLikeCharacter")]
    static GetLikeCharacterResponse GetLikeCharacter(Call call, Player player, int[] characterIds)
    {
        var likes = Fans.GetLikes(call.Store, call.Server.GameData, player.Now);
        // Without any likes, DefaultIfEmpty supplies a 0, on which Max would otherwise throw. The
        // minimum of 1 then prevents a division by zero.
        int maxLikes = Math.Max(1, likes.Values.DefaultIfEmpty().Max());
        // Repeated and unknown ids are dropped, so the reply can be shorter than the request. The
        // percentage is cut to a whole number: 1 like out of at most 3 gives 33. 100L makes the
        // product a long, so large counts don't overflow.
        return new()
        {
            CharacterLikeList =
            [
                .. from characterId in characterIds.Distinct()
                where Exists(call, characterId)
                let count = likes.GetValueOrDefault(characterId)
                select new UserCharacterLikeInfo
                {
                    CharacterId = characterId,
                    LikeCount = count,
                    LikePercent = (int)(count * 100L / maxLikes),
                    IsLike = player.Has<LikedStar>(characterId),
                },
            ],
        };
    }

    [Command("character.setLikeCharacter")]
    static StatusResponse SetLikeCharacter(Player player, int characterId, bool isLiked)
    {
        // Only collected stars can be liked. Asking for the state that already holds returns false
        // and stores nothing, so a repeated like isn't counted twice.
        bool status = player.Has<CollectedStar>(characterId) && player.Has<LikedStar>(characterId) != isLiked;
        if (status && isLiked)
            player.Put(new LikedStar { CharacterId = characterId });
        else if (status)
            player.Remove<LikedStar>(characterId);
        return new() { Status = status };
    }

    /// <summary>
    /// The player's own letter is looked up by the star's id and returned in a list of its own,
    /// which is empty if she has written none.
    /// </summary>
    [Command("character.getCommentCharacter")]
    static GetCommentCharacterResponse GetCommentCharacter(Call call, Player player, int characterId) =>
        new()
        {
            CharacterCommentList = Fans.GetLetters(call.Store, call.Server.GameData, characterId, player.Guid),
            MyCommentList = player.Find<Letter>(characterId) is { } ownLetter
                ? [Fans.ToReply(ownLetter, player.Identity.Nickname)]
                : [],
        };

    /// <summary>Writes a letter to a star. It replaces the player's previous letter to her.</summary>
    [Command("character.setCommentCharacter")]
    static StatusResponse SetCommentCharacter(Call call, Player player, int characterId, string text)
    {
        // Trimming comes before the length check, so a text of spaces alone counts as empty and is
        // refused.
        text = text.Trim();
        if (!Exists(call, characterId))
            throw CommandException.InvalidRequest($"The star {characterId} doesn't exist.");
        if (text.Length is < 1 or > Letter.MaxLength)
            return new() { Status = false };
        // The letter keeps the representative's character and costume as they are now; later
        // changes don't alter it. Without a representative, 0 and the default costume are stored.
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
        return new() { Status = true };
    }

    /// <summary>Reports a letter. Each player can report a letter once.</summary>
    [Command("character.setCommentCharacterAccusation")]
    static StatusResponse SetCommentCharacterAccusation(Call call, Player player, int letterId)
    {
        // The stored record of the report is what blocks a second one. A number that belongs to no
        // letter is refused too.
        bool status =
            !player.Has<ReportedLetter>(letterId) && Fans.HasLetter(call.Store, call.Server.GameData, letterId);
        if (status)
            player.Put(new ReportedLetter { Number = letterId });
        return new() { Status = status };
    }

    /// <summary>
    /// Asks the game's tables, not the player's collection, so stars she doesn't own also count.
    /// </summary>
    static bool Exists(Call call, int id) => call.Server.GameData.Tables.CharacterManager.GetCharacterBase(id) != null;
}
