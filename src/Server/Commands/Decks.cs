using Velmora.Data;

namespace Velmora.Server;

/// <summary>Commands for decks, presets, and the time windows in which notes must be hit.</summary>
static class DeckCommands
{
    /// <summary>
    /// Returns the deck of a mode. For a mode that has none yet, returns the deck "tour", which serves all modes
    /// without a deck of their own.
    /// </summary>
    [Command("game.getCharacterDeckInfo")]
    static GetCharacterDeckInfoResponse GetCharacterDeckInfo(Player player, string mode, int number)
    {
        var deck = FindDeck(player, ParseMode(mode));
        return CreateReply<GetCharacterDeckInfoResponse>(player, deck.Stars, deck.Leader);
    }

    /// <summary>
    /// Saves the deck of a mode. The game removes stars who are taking lessons or are on tour. They keep their slots
    /// until they are back, unless the player has given these to others. If one of them was the leader, the next star
    /// leads the deck in the meantime.
    /// </summary>
    [Command("game.setCharacterDeckInfo")]
    static StatusResponse SetCharacterDeckInfo(Player player, string mode, int number, int[] stars, int leader)
    {
        var deckMode = ParseMode(mode);
        var oldDeck = FindDeck(player, deckMode);
        int[] oldStars = oldDeck.Stars;
        player.Put(
            new Deck
            {
                Mode = deckMode,
                Stars = [.. player.CheckDeck(stars).Select((id, slot) => KeepsSlot(slot) ? oldStars[slot] : id)],
                Leader = IsSubstitute(CheckLeader(leader)) ? oldDeck.Leader : leader,
            }
        );
        return new() { Status = true };

        // The game lets the next star lead. If it is another one, the player has chosen her.
        bool IsSubstitute(int slot) =>
            oldDeck.Leader > 0 && KeepsSlot(oldDeck.Leader - 1) && slot == FindNextStar(stars, oldDeck.Leader);

        bool KeepsSlot(int slot) =>
            stars[slot] == 0
            && !stars.Contains(oldStars[slot])
            && player.Find<Star>(oldStars[slot]) is { } star
            && player.IsBusy(star);
    }

    [Command("game.getPresetList")]
    static GetPresetListResponse GetPresetList(Player player) =>
        new()
        {
            PresetList =
            [
                .. player
                    .GetAll<Preset>()
                    .Select(preset =>
                    {
                        var reply = CreateReply<PresetInfo>(player, preset.Stars, preset.Leader);
                        reply.PresetId = preset.Sequence;
                        reply.PresetName = preset.Name;
                        return reply;
                    }),
            ],
        };

    [Command("game.setPreset")]
    static StatusResponse SetPreset(Player player, int sequence, string name, int[] stars, int leader)
    {
        if (sequence is < 1 or > Preset.MaxCount || name.Length > Preset.MaxNameLength)
            throw CommandException.InvalidRequest($"The preset {sequence} doesn't exist, or its name is too long.");
        player.Put(
            new Preset
            {
                Sequence = sequence,
                Name = name,
                Stars = player.CheckDeck(stars),
                Leader = CheckLeader(leader),
            }
        );
        return new() { Status = true };
    }

    /// <summary>
    /// Returns the time windows of all judgements. They are the same for all players, so the command contains no
    /// account ID.
    /// </summary>
    [Command("game.getJudgment")]
    static GetJudgementResponse GetJudgment(Call call, string mode, StageDifficulty difficulty) =>
        call.Server.GameData.GetJudgements(mode, difficulty).ToList() is { Count: > 0 } rows
            ? new() { JudgementList = [.. rows] }
            : throw CommandException.InvalidRequest($"The mode '{mode}' has no judgements for {difficulty}.");

    /// <summary>Returns the deck of a mode, or the deck "tour" if the mode has none yet.</summary>
    static Deck FindDeck(Player player, DeckMode mode) =>
        player.Find<Deck>((long)mode) ?? player.Find<Deck>((long)DeckMode.Tour) ?? new();

    /// <summary>
    /// Returns the first slot after another one that contains a star. The first slot follows the last one. Returns 0 if
    /// all other slots are empty.
    /// </summary>
    static int FindNextStar(int[] stars, int slot) =>
        Enumerable
            .Range(slot, Deck.SlotCount - 1)
            .Select(static next => next % Deck.SlotCount + 1)
            .FirstOrDefault(next => stars[next - 1] != 0);

    /// <summary>Describes a deck. Stars that the player no longer has are left out.</summary>
    static T CreateReply<T>(Player player, int[] slots, int leader)
        where T : GetCharacterDeckInfoResponse, new()
    {
        var stars = player.ClearMissingStars(slots);
        return new()
        {
            CharacterInvenId1 = stars[0],
            CharacterInvenId2 = stars[1],
            CharacterInvenId3 = stars[2],
            CharacterInvenId4 = stars[3],
            LeaderCharacter = leader,
        };
    }

    static DeckMode ParseMode(string text) =>
        Enum.GetNames<DeckMode>().Contains(text, StringComparer.OrdinalIgnoreCase)
            ? Enum.Parse<DeckMode>(text, ignoreCase: true)
            : throw CommandException.InvalidRequest($"The deck '{text}' doesn't exist.");

    /// <summary>Returns the slot if it is a valid one. 0 means that the deck has no leader.</summary>
    static int CheckLeader(int slot) =>
        slot is >= 0 and <= Deck.SlotCount
            ? slot
            : throw CommandException.InvalidRequest($"The deck has no slot {slot}.");
}
