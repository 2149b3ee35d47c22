/*
 * Writes tiny tables with deliberate faults to a temporary folder and compares the messages of the
 * check, including their order. Rows are counted from the header, which is row 1, so the first row
 * of data is row 2. Each table also has valid cells close to the faults, which must not cause a
 * message. Tests that concern one kind of table keep only the messages that start with its name,
 * so that faults elsewhere in the sparse folder don't matter.
 */
using Velmora.Content.Tables;

namespace Velmora.Tests;

public class TableCheckTests
{
    [Fact]
    public void Invalid_references_and_missing_rows_are_found()
    {
        using var folder = new TestFolder();
        Write(folder, "Staff/vl2_bt_staff_cn", "staff_id\n131");
        Write(folder, "Shop/vl2_bt_shop", "shop_id\n1");
        // Only package 401 refers to a missing shop. A 0, an empty cell and a row that ends early
        // all mean that there is no shop.
        Write(folder, "Shop/vl2_bt_package", "package_id,shop_id\n201,1\n202,0\n401,2\n701,\n702\n703\n704");
        // The type decides which table the id belongs to, so the 7 is a fault for STAFF but not
        // for GOLD.
        Write(folder, "Quest/vl2_bt_sudden_mission_reward", "reward_type,reward_id\nSTAFF,131\nSTAFF,7\nGOLD,7");
        // The second row has two faults. Its character is reported even though the folder has no
        // table of characters at all.
        Write(folder, "Theater/theater_installation", "theater_id,script_name,character2\n1,there,0\n2,gone,9");
        // The name of this file is what script_name refers to, not a cell in it.
        Write(folder, "Theater/theater_cn/there", "speaker\n1");

        Assert.Equal(
            [
                "Shop/vl2_bt_package, row 4, shop_id: there is no '2' in Shop/vl2_bt_shop.shop_id",
                "Theater/theater_installation, row 3, character2: there is no '9' in character/vl2_bt_character.character_id",
                "Theater/theater_installation, row 3, script_name: there is no 'gone' in Theater/theater_cn/*",
                "Staff/vl2_bt_staff_cn.staff_id: the game needs a row '136'",
                "Quest/vl2_bt_sudden_mission_reward, row 3, reward_id: there is no '7' in Staff/vl2_bt_staff_cn.staff_id",
            ],
            TableCheck.FindFaults(folder.Path)
        );
    }

    [Fact]
    public void Listed_songs_without_missions_are_found()
    {
        using var folder = new TestFolder();
        // Songs 2 and 3 both have no missions, but song 3 isn't shown in the list and may lack
        // them.
        Write(folder, "Song/vl2_bt_song_cn", "song_id,show_songlist\n1,Y\n2,Y\n3,N");
        // This table and the one of rewards contain song 2, so only the missing mission can cause
        // a message.
        Write(folder, "Song/vl2_bt_song_country", "song_id\n1\n2");
        Write(folder, "QuickPlay/vl2_bt_quick_mission", "song_id\n1");
        Write(folder, "QuickPlay/vl2_bt_quick_mission_complete_reward", "song_id\n1\n2");
        Assert.Equal(
            ["Song/vl2_bt_song_cn, row 3, song_id: there is no '2' in QuickPlay/vl2_bt_quick_mission.song_id"],
            TableCheck
                .FindFaults(folder.Path)
                .Where(static fault => fault.StartsWith("Song/vl2_bt_song_cn, ", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Invalid_stages_and_links_on_a_map_are_found()
    {
        using var folder = new TestFolder();
        // Stage 3 exists, but in season 5, so the map of season 4 must not use it.
        Write(folder, "Adventure/vl2_bt_adventure_stage", "season_id,stage_id\n4,1\n4,2\n5,3");
        // Row 2 links to stage 2, which follows only in row 3. Links can thus be checked only when
        // all stages are known, which is why the message for row 2 comes last.
        Write(folder, "Adventure/Map/map_s4", "stage_id,linked_stage_id\n1,2|9\n2,\n2,1\n3,1");
        Assert.Equal(
            [
                "Adventure/Map/map_s4, row 4: the stage '2' is there twice",
                "Adventure/Map/map_s4, row 5: season 4 has no stage '3'",
                "Adventure/Map/map_s4, row 2: the link to '9' leads nowhere",
            ],
            TableCheck
                .FindFaults(folder.Path)
                .Where(static fault => fault.StartsWith("Adventure/Map", StringComparison.Ordinal))
        );
    }

    [Fact]
    public void Invalid_commands_and_lines_of_dialogue_are_found()
    {
        using var folder = new TestFolder();
        Write(folder, "String/popup_strings_cn", "id\nDEFAULT_BUTTON_TEXT");
        // Star 1 has only the mood joy, so fury in the script below is a fault.
        Write(folder, "character/character_scenario_expression", "character_id,expression\n1,joy");
        // Each row from 3 to 11 has one fault of a different kind. Row 2 is valid, and the remark
        // at the end is no command.
        Write(
            folder,
            "Scenario/Sequence/tale_seq",
            "ACTION,PARAM_1,PARAM_2\nPLAY_TALK,1,1\nPLAY_TALK,1,3\nOPEN_POPUP,GONE\nSHOW_BACKGROUND,texture,Textures/Scene/moon\n"
                + "PLAY_TALC,1,1\nWAIT_FOR_SECOND,-1\nCALL,NOBODY\nCLOSE,now\nLOAD_PREFAB,title,Prefabs/Scenario/None\nSHOW_BACKGROUND,video,Video/Moon.mp4\n# a remark"
        );
        // The sequence tale_seq plays the lines of tale_script, in which key 3 is missing. Key 4
        // is never played and has neither a speaker nor a mood, and none of this is a fault.
        Write(folder, "Scenario/Talk_cn/tale_script", "KEY,CHARACTER_ID,TENSION\n1,1,joy\n2,1,fury\n4,0,");

        Assert.Equal(
            [
                "Scenario/Sequence/tale_seq, row 3, PARAM_2: there is no '3' in Scenario/Talk_cn/tale_script.KEY",
                "Scenario/Sequence/tale_seq, row 4, PARAM_1: there is no 'GONE' in String/popup_strings_cn.id",
                "Scenario/Sequence/tale_seq, row 5, PARAM_2: there is no 'Textures/Scene/moon' in ../pictures/scenes.path",
                "Scenario/Sequence/tale_seq, row 6, ACTION: there is no command 'PLAY_TALC'",
                "Scenario/Sequence/tale_seq, row 7, PARAM_1: '-1' is not a valid duration",
                "Scenario/Sequence/tale_seq, row 8, PARAM_1: 'NOBODY' is not a valid call",
                "Scenario/Sequence/tale_seq, row 9, PARAM_1: 'now' is one cell too many",
                "Scenario/Sequence/tale_seq, row 10, PARAM_2: 'Prefabs/Scenario/None' is not a valid template",
                "Scenario/Sequence/tale_seq, row 11, PARAM_2: there is no film 'Video/Moon.mp4'",
                "Scenario/Talk_cn/tale_script, row 3, TENSION: star 1 has no mood 'fury'",
            ],
            TableCheck.FindFaults(folder.Path).Where(fault => fault.StartsWith("Scenario/", StringComparison.Ordinal))
        );
    }

    /// <summary>
    /// Takes the name of a table as the messages show it, with its folder but without the
    /// extension.
    /// </summary>
    static void Write(TestFolder folder, string table, string text)
    {
        var file = folder.File(table + ".csv");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, text);
    }
}
