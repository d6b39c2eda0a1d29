// Names for the rows of the story tables, so that code can speak of one: StoryQuestStruct.ItemKey.Main01090101.
// They follow from the rows. ./test compares them, and writes this file anew after a change: nobody edits it.
// It is kept with the sources because only the tables themselves know their rows. Whatever wrote it while
// compiling would have to repeat their rules, and would do so in every build for a few changes a year.

namespace Solvira.EventStoryStructs.CustomNewYear2026StoryStructs
{
    public sealed partial class CustomNewYear2026StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string C2601Quest0101 = "c2601-quest_01_01";
        public const string C2601Quest0102 = "c2601-quest_01_02";
        public const string C2601Quest0103 = "c2601-quest_01_03";
        public const string C2601Quest0104 = "c2601-quest_01_04";
        public const string C2601Quest0105 = "c2601-quest_01_05";
        public const string C2601Quest0106 = "c2601-quest_01_06";
        public const string C2601Quest0107 = "c2601-quest_01_07";
        public const string C2601Quest0108 = "c2601-quest_01_08";
    }

    public sealed partial class CustomNewYear2026StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string C2601Quest0101 = "c2601-quest_01_01";
        public const string C2601Quest0102 = "c2601-quest_01_02";
        public const string C2601Quest0103 = "c2601-quest_01_03";
        public const string C2601Quest0104 = "c2601-quest_01_04";
        public const string C2601Quest0105 = "c2601-quest_01_05";
        public const string C2601Quest0106 = "c2601-quest_01_06";
        public const string C2601Quest0107 = "c2601-quest_01_07";
        public const string C2601Quest0108 = "c2601-quest_01_08";
    }

    public sealed partial class CustomNewYear2026StoryQuestStruct
    {
        public const string None = "none";
        public const string C2601Quest01010101 = "c2601-quest_01_01_01_01";
        public const string C2601Quest01020101 = "c2601-quest_01_02_01_01";
        public const string C2601Quest01020102 = "c2601-quest_01_02_01_02";
        public const string C2601Quest01020103 = "c2601-quest_01_02_01_03";
        public const string C2601Quest01020104 = "c2601-quest_01_02_01_04";
        public const string C2601Quest01030101 = "c2601-quest_01_03_01_01";
        public const string C2601Quest01030102 = "c2601-quest_01_03_01_02";
        public const string C2601Quest01030103 = "c2601-quest_01_03_01_03";
        public const string C2601Quest01030104 = "c2601-quest_01_03_01_04";
        public const string C2601Quest01030105 = "c2601-quest_01_03_01_05";
        public const string C2601Quest01040101 = "c2601-quest_01_04_01_01";
        public const string C2601Quest01040102 = "c2601-quest_01_04_01_02";
        public const string C2601Quest01040103 = "c2601-quest_01_04_01_03";
        public const string C2601Quest01040104 = "c2601-quest_01_04_01_04";
        public const string C2601Quest01050101 = "c2601-quest_01_05_01_01";
        public const string C2601Quest01050102 = "c2601-quest_01_05_01_02";
        public const string C2601Quest01050103 = "c2601-quest_01_05_01_03";
        public const string C2601Quest01050104 = "c2601-quest_01_05_01_04";
        public const string C2601Quest01060101 = "c2601-quest_01_06_01_01";
        public const string C2601Quest01060102 = "c2601-quest_01_06_01_02";
        public const string C2601Quest01060103 = "c2601-quest_01_06_01_03";
        public const string C2601Quest01060104 = "c2601-quest_01_06_01_04";
        public const string C2601Quest01060105 = "c2601-quest_01_06_01_05";
        public const string C2601Quest01070101 = "c2601-quest_01_07_01_01";
        public const string C2601Quest01070102 = "c2601-quest_01_07_01_02";
        public const string C2601Quest01070103 = "c2601-quest_01_07_01_03";
        public const string C2601Quest01070104 = "c2601-quest_01_07_01_04";
        public const string C2601Quest01080101 = "c2601-quest_01_08_01_01";
        public const string C2601Quest01080102 = "c2601-quest_01_08_01_02";
        public const string C2601Quest01080103 = "c2601-quest_01_08_01_03";
        public const string C2601Quest01080104 = "c2601-quest_01_08_01_04";
        public const string C2601Quest01080105 = "c2601-quest_01_08_01_05";
    }

    public sealed partial class CustomNewYear2026StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string C2601Quest010101 = "c2601-quest_01_01_01";
        public const string C2601Quest010201 = "c2601-quest_01_02_01";
        public const string C2601Quest010301 = "c2601-quest_01_03_01";
        public const string C2601Quest010401 = "c2601-quest_01_04_01";
        public const string C2601Quest010501 = "c2601-quest_01_05_01";
        public const string C2601Quest010601 = "c2601-quest_01_06_01";
        public const string C2601Quest010701 = "c2601-quest_01_07_01";
        public const string C2601Quest010801 = "c2601-quest_01_08_01";
    }

    public sealed partial class CustomNewYear2026StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string C2601StoryReplayGroup01001 = "c2601-story-replay-group_01_001";
        public const string C2601StoryReplayGroup01002 = "c2601-story-replay-group_01_002";
        public const string C2601StoryReplayGroup01003 = "c2601-story-replay-group_01_003";
        public const string C2601StoryReplayGroup01004 = "c2601-story-replay-group_01_004";
        public const string C2601StoryReplayGroup01005 = "c2601-story-replay-group_01_005";
        public const string C2601StoryReplayGroup01006 = "c2601-story-replay-group_01_006";
        public const string C2601StoryReplayGroup01007 = "c2601-story-replay-group_01_007";
        public const string C2601StoryReplayGroup01008 = "c2601-story-replay-group_01_008";
        public const string C2601StoryReplayGroup01009 = "c2601-story-replay-group_01_009";
    }

    public sealed partial class CustomNewYear2026StoryStruct
    {
        public const string None = "none";
        public const string C2601Story01001 = "c2601-story_01_001";
        public const string C2601Story01002 = "c2601-story_01_002";
        public const string C2601Story01003 = "c2601-story_01_003";
        public const string C2601Story01004 = "c2601-story_01_004";
        public const string C2601Story01005 = "c2601-story_01_005";
        public const string C2601Story01006 = "c2601-story_01_006";
        public const string C2601Story01007 = "c2601-story_01_007";
        public const string C2601Story01008 = "c2601-story_01_008";
        public const string C2601Story01009 = "c2601-story_01_009";
    }
}

namespace Solvira.EventStoryStructs.FlowerDays2604StoryStructs
{
    public sealed partial class FlowerDays2604StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string F2604Quest0101 = "f2604-quest_01_01";
        public const string F2604Quest0102 = "f2604-quest_01_02";
        public const string F2604Quest0103 = "f2604-quest_01_03";
        public const string F2604Quest0104 = "f2604-quest_01_04";
        public const string F2604Quest0105 = "f2604-quest_01_05";
        public const string F2604Quest0106 = "f2604-quest_01_06";
        public const string F2604Quest0107 = "f2604-quest_01_07";
        public const string F2604Quest0108 = "f2604-quest_01_08";
        public const string F2604Quest0109 = "f2604-quest_01_09";
        public const string F2604Quest0110 = "f2604-quest_01_10";
        public const string F2604Quest0111 = "f2604-quest_01_11";
        public const string F2604Quest0112 = "f2604-quest_01_12";
    }

    public sealed partial class FlowerDays2604StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string F2604Quest0101 = "f2604-quest_01_01";
        public const string F2604Quest0102 = "f2604-quest_01_02";
        public const string F2604Quest0103 = "f2604-quest_01_03";
        public const string F2604Quest0104 = "f2604-quest_01_04";
        public const string F2604Quest0105 = "f2604-quest_01_05";
        public const string F2604Quest0106 = "f2604-quest_01_06";
        public const string F2604Quest0107 = "f2604-quest_01_07";
        public const string F2604Quest0108 = "f2604-quest_01_08";
        public const string F2604Quest0109 = "f2604-quest_01_09";
        public const string F2604Quest0110 = "f2604-quest_01_10";
        public const string F2604Quest0111 = "f2604-quest_01_11";
        public const string F2604Quest0112 = "f2604-quest_01_12";
    }

    public sealed partial class FlowerDays2604StoryQuestStruct
    {
        public const string None = "none";
        public const string F2604Quest01010101 = "f2604-quest_01_01_01_01";
        public const string F2604Quest01020101 = "f2604-quest_01_02_01_01";
        public const string F2604Quest01020102 = "f2604-quest_01_02_01_02";
        public const string F2604Quest01030101 = "f2604-quest_01_03_01_01";
        public const string F2604Quest01030102 = "f2604-quest_01_03_01_02";
        public const string F2604Quest01030103 = "f2604-quest_01_03_01_03";
        public const string F2604Quest01030104 = "f2604-quest_01_03_01_04";
        public const string F2604Quest01040101 = "f2604-quest_01_04_01_01";
        public const string F2604Quest01040102 = "f2604-quest_01_04_01_02";
        public const string F2604Quest01040103 = "f2604-quest_01_04_01_03";
        public const string F2604Quest01040104 = "f2604-quest_01_04_01_04";
        public const string F2604Quest01050101 = "f2604-quest_01_05_01_01";
        public const string F2604Quest01050102 = "f2604-quest_01_05_01_02";
        public const string F2604Quest01050103 = "f2604-quest_01_05_01_03";
        public const string F2604Quest01050104 = "f2604-quest_01_05_01_04";
        public const string F2604Quest01050105 = "f2604-quest_01_05_01_05";
        public const string F2604Quest01060101 = "f2604-quest_01_06_01_01";
        public const string F2604Quest01060102 = "f2604-quest_01_06_01_02";
        public const string F2604Quest01060103 = "f2604-quest_01_06_01_03";
        public const string F2604Quest01060104 = "f2604-quest_01_06_01_04";
        public const string F2604Quest01070101 = "f2604-quest_01_07_01_01";
        public const string F2604Quest01070102 = "f2604-quest_01_07_01_02";
        public const string F2604Quest01070103 = "f2604-quest_01_07_01_03";
        public const string F2604Quest01070104 = "f2604-quest_01_07_01_04";
        public const string F2604Quest01070105 = "f2604-quest_01_07_01_05";
        public const string F2604Quest01080101 = "f2604-quest_01_08_01_01";
        public const string F2604Quest01080102 = "f2604-quest_01_08_01_02";
        public const string F2604Quest01080103 = "f2604-quest_01_08_01_03";
        public const string F2604Quest01080104 = "f2604-quest_01_08_01_04";
        public const string F2604Quest01090101 = "f2604-quest_01_09_01_01";
        public const string F2604Quest01090102 = "f2604-quest_01_09_01_02";
        public const string F2604Quest01090103 = "f2604-quest_01_09_01_03";
        public const string F2604Quest01090104 = "f2604-quest_01_09_01_04";
        public const string F2604Quest01090105 = "f2604-quest_01_09_01_05";
        public const string F2604Quest01100101 = "f2604-quest_01_10_01_01";
        public const string F2604Quest01100102 = "f2604-quest_01_10_01_02";
        public const string F2604Quest01100103 = "f2604-quest_01_10_01_03";
        public const string F2604Quest01100104 = "f2604-quest_01_10_01_04";
        public const string F2604Quest01110101 = "f2604-quest_01_11_01_01";
        public const string F2604Quest01110102 = "f2604-quest_01_11_01_02";
        public const string F2604Quest01110103 = "f2604-quest_01_11_01_03";
        public const string F2604Quest01110104 = "f2604-quest_01_11_01_04";
        public const string F2604Quest01120101 = "f2604-quest_01_12_01_01";
        public const string F2604Quest01120102 = "f2604-quest_01_12_01_02";
        public const string F2604Quest01120103 = "f2604-quest_01_12_01_03";
        public const string F2604Quest01120104 = "f2604-quest_01_12_01_04";
        public const string F2604Quest01120105 = "f2604-quest_01_12_01_05";
    }

    public sealed partial class FlowerDays2604StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string F2604Quest010101 = "f2604-quest_01_01_01";
        public const string F2604Quest010201 = "f2604-quest_01_02_01";
        public const string F2604Quest010301 = "f2604-quest_01_03_01";
        public const string F2604Quest010401 = "f2604-quest_01_04_01";
        public const string F2604Quest010501 = "f2604-quest_01_05_01";
        public const string F2604Quest010601 = "f2604-quest_01_06_01";
        public const string F2604Quest010701 = "f2604-quest_01_07_01";
        public const string F2604Quest010801 = "f2604-quest_01_08_01";
        public const string F2604Quest010901 = "f2604-quest_01_09_01";
        public const string F2604Quest011001 = "f2604-quest_01_10_01";
        public const string F2604Quest011101 = "f2604-quest_01_11_01";
        public const string F2604Quest011201 = "f2604-quest_01_12_01";
    }

    public sealed partial class FlowerDays2604StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string F2604StoryReplayGroup01001 = "f2604-story-replay-group_01_001";
        public const string F2604StoryReplayGroup01002 = "f2604-story-replay-group_01_002";
        public const string F2604StoryReplayGroup01003 = "f2604-story-replay-group_01_003";
        public const string F2604StoryReplayGroup01004 = "f2604-story-replay-group_01_004";
        public const string F2604StoryReplayGroup01005 = "f2604-story-replay-group_01_005";
        public const string F2604StoryReplayGroup01006 = "f2604-story-replay-group_01_006";
        public const string F2604StoryReplayGroup01007 = "f2604-story-replay-group_01_007";
        public const string F2604StoryReplayGroup01008 = "f2604-story-replay-group_01_008";
        public const string F2604StoryReplayGroup01009 = "f2604-story-replay-group_01_009";
        public const string F2604StoryReplayGroup01010 = "f2604-story-replay-group_01_010";
        public const string F2604StoryReplayGroup01011 = "f2604-story-replay-group_01_011";
        public const string F2604StoryReplayGroup01012 = "f2604-story-replay-group_01_012";
        public const string F2604StoryReplayGroup01013 = "f2604-story-replay-group_01_013";
    }

    public sealed partial class FlowerDays2604StoryStruct
    {
        public const string None = "none";
        public const string F2604Story01001 = "f2604-story_01_001";
        public const string F2604Story01002 = "f2604-story_01_002";
        public const string F2604Story01003 = "f2604-story_01_003";
        public const string F2604Story01004 = "f2604-story_01_004";
        public const string F2604Story01005 = "f2604-story_01_005";
        public const string F2604Story01006 = "f2604-story_01_006";
        public const string F2604Story01007 = "f2604-story_01_007";
        public const string F2604Story01008 = "f2604-story_01_008";
        public const string F2604Story01009 = "f2604-story_01_009";
        public const string F2604Story01010 = "f2604-story_01_010";
        public const string F2604Story01011 = "f2604-story_01_011";
        public const string F2604Story01012 = "f2604-story_01_012";
        public const string F2604Story01013 = "f2604-story_01_013";
    }
}

namespace Solvira.EventStoryStructs.HappyHalloween2610StoryStructs
{
    public sealed partial class HappyHalloween2610StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string H2610Quest0101 = "h2610-quest_01_01";
        public const string H2610Quest0102 = "h2610-quest_01_02";
        public const string H2610Quest0103 = "h2610-quest_01_03";
        public const string H2610Quest0104 = "h2610-quest_01_04";
        public const string H2610Quest0105 = "h2610-quest_01_05";
        public const string H2610Quest0106 = "h2610-quest_01_06";
        public const string H2610Quest0107 = "h2610-quest_01_07";
        public const string H2610Quest0108 = "h2610-quest_01_08";
        public const string H2610Quest0109 = "h2610-quest_01_09";
        public const string H2610Quest0110 = "h2610-quest_01_10";
        public const string H2610Quest0111 = "h2610-quest_01_11";
        public const string H2610Quest0112 = "h2610-quest_01_12";
    }

    public sealed partial class HappyHalloween2610StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string H2610Quest0101 = "h2610-quest_01_01";
        public const string H2610Quest0102 = "h2610-quest_01_02";
        public const string H2610Quest0103 = "h2610-quest_01_03";
        public const string H2610Quest0104 = "h2610-quest_01_04";
        public const string H2610Quest0105 = "h2610-quest_01_05";
        public const string H2610Quest0106 = "h2610-quest_01_06";
        public const string H2610Quest0107 = "h2610-quest_01_07";
        public const string H2610Quest0108 = "h2610-quest_01_08";
        public const string H2610Quest0109 = "h2610-quest_01_09";
        public const string H2610Quest0110 = "h2610-quest_01_10";
        public const string H2610Quest0111 = "h2610-quest_01_11";
        public const string H2610Quest0112 = "h2610-quest_01_12";
    }

    public sealed partial class HappyHalloween2610StoryQuestStruct
    {
        public const string None = "none";
        public const string H2610Quest01010101 = "h2610-quest_01_01_01_01";
        public const string H2610Quest01020101 = "h2610-quest_01_02_01_01";
        public const string H2610Quest01030101 = "h2610-quest_01_03_01_01";
        public const string H2610Quest01040101 = "h2610-quest_01_04_01_01";
        public const string H2610Quest01040102 = "h2610-quest_01_04_01_02";
        public const string H2610Quest01050101 = "h2610-quest_01_05_01_01";
        public const string H2610Quest01050102 = "h2610-quest_01_05_01_02";
        public const string H2610Quest01050103 = "h2610-quest_01_05_01_03";
        public const string H2610Quest01050104 = "h2610-quest_01_05_01_04";
        public const string H2610Quest01060101 = "h2610-quest_01_06_01_01";
        public const string H2610Quest01060102 = "h2610-quest_01_06_01_02";
        public const string H2610Quest01060103 = "h2610-quest_01_06_01_03";
        public const string H2610Quest01060104 = "h2610-quest_01_06_01_04";
        public const string H2610Quest01070101 = "h2610-quest_01_07_01_01";
        public const string H2610Quest01070102 = "h2610-quest_01_07_01_02";
        public const string H2610Quest01070103 = "h2610-quest_01_07_01_03";
        public const string H2610Quest01070104 = "h2610-quest_01_07_01_04";
        public const string H2610Quest01080101 = "h2610-quest_01_08_01_01";
        public const string H2610Quest01080102 = "h2610-quest_01_08_01_02";
        public const string H2610Quest01080103 = "h2610-quest_01_08_01_03";
        public const string H2610Quest01080104 = "h2610-quest_01_08_01_04";
        public const string H2610Quest01080105 = "h2610-quest_01_08_01_05";
        public const string H2610Quest01090101 = "h2610-quest_01_09_01_01";
        public const string H2610Quest01090102 = "h2610-quest_01_09_01_02";
        public const string H2610Quest01090103 = "h2610-quest_01_09_01_03";
        public const string H2610Quest01090104 = "h2610-quest_01_09_01_04";
        public const string H2610Quest01100101 = "h2610-quest_01_10_01_01";
        public const string H2610Quest01100102 = "h2610-quest_01_10_01_02";
        public const string H2610Quest01100103 = "h2610-quest_01_10_01_03";
        public const string H2610Quest01100104 = "h2610-quest_01_10_01_04";
        public const string H2610Quest01110101 = "h2610-quest_01_11_01_01";
        public const string H2610Quest01110102 = "h2610-quest_01_11_01_02";
        public const string H2610Quest01110103 = "h2610-quest_01_11_01_03";
        public const string H2610Quest01110104 = "h2610-quest_01_11_01_04";
        public const string H2610Quest01110105 = "h2610-quest_01_11_01_05";
        public const string H2610Quest01120101 = "h2610-quest_01_12_01_01";
        public const string H2610Quest01120102 = "h2610-quest_01_12_01_02";
        public const string H2610Quest01120103 = "h2610-quest_01_12_01_03";
        public const string H2610Quest01120104 = "h2610-quest_01_12_01_04";
        public const string H2610Quest01120105 = "h2610-quest_01_12_01_05";
    }

    public sealed partial class HappyHalloween2610StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string H2610Quest010101 = "h2610-quest_01_01_01";
        public const string H2610Quest010201 = "h2610-quest_01_02_01";
        public const string H2610Quest010301 = "h2610-quest_01_03_01";
        public const string H2610Quest010401 = "h2610-quest_01_04_01";
        public const string H2610Quest010501 = "h2610-quest_01_05_01";
        public const string H2610Quest010601 = "h2610-quest_01_06_01";
        public const string H2610Quest010701 = "h2610-quest_01_07_01";
        public const string H2610Quest010801 = "h2610-quest_01_08_01";
        public const string H2610Quest010901 = "h2610-quest_01_09_01";
        public const string H2610Quest011001 = "h2610-quest_01_10_01";
        public const string H2610Quest011101 = "h2610-quest_01_11_01";
        public const string H2610Quest011201 = "h2610-quest_01_12_01";
    }

    public sealed partial class HappyHalloween2610StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string H2610StoryReplayGroup01001 = "h2610-story-replay-group_01_001";
        public const string H2610StoryReplayGroup01002 = "h2610-story-replay-group_01_002";
        public const string H2610StoryReplayGroup01003 = "h2610-story-replay-group_01_003";
        public const string H2610StoryReplayGroup01004 = "h2610-story-replay-group_01_004";
        public const string H2610StoryReplayGroup01005 = "h2610-story-replay-group_01_005";
        public const string H2610StoryReplayGroup01006 = "h2610-story-replay-group_01_006";
        public const string H2610StoryReplayGroup01007 = "h2610-story-replay-group_01_007";
        public const string H2610StoryReplayGroup01008 = "h2610-story-replay-group_01_008";
        public const string H2610StoryReplayGroup01009 = "h2610-story-replay-group_01_009";
        public const string H2610StoryReplayGroup01010 = "h2610-story-replay-group_01_010";
        public const string H2610StoryReplayGroup01011 = "h2610-story-replay-group_01_011";
        public const string H2610StoryReplayGroup01012 = "h2610-story-replay-group_01_012";
        public const string H2610StoryReplayGroup01013 = "h2610-story-replay-group_01_013";
    }

    public sealed partial class HappyHalloween2610StoryStruct
    {
        public const string None = "none";
        public const string H2610Story01001 = "h2610-story_01_001";
        public const string H2610Story01002 = "h2610-story_01_002";
        public const string H2610Story01003 = "h2610-story_01_003";
        public const string H2610Story01004 = "h2610-story_01_004";
        public const string H2610Story01005 = "h2610-story_01_005";
        public const string H2610Story01006 = "h2610-story_01_006";
        public const string H2610Story01007 = "h2610-story_01_007";
        public const string H2610Story01008 = "h2610-story_01_008";
        public const string H2610Story01009 = "h2610-story_01_009";
        public const string H2610Story01010 = "h2610-story_01_010";
        public const string H2610Story01011 = "h2610-story_01_011";
        public const string H2610Story01012 = "h2610-story_01_012";
        public const string H2610Story01013 = "h2610-story_01_013";
    }
}

namespace Solvira.EventStoryStructs.OpenAirMoment2605StoryStructs
{
    public sealed partial class OpenAirMoment2605StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string O2605Quest0101 = "o2605-quest_01_01";
        public const string O2605Quest0102 = "o2605-quest_01_02";
        public const string O2605Quest0103 = "o2605-quest_01_03";
        public const string O2605Quest0104 = "o2605-quest_01_04";
        public const string O2605Quest0105 = "o2605-quest_01_05";
        public const string O2605Quest0106 = "o2605-quest_01_06";
        public const string O2605Quest0107 = "o2605-quest_01_07";
        public const string O2605Quest0108 = "o2605-quest_01_08";
        public const string O2605Quest0109 = "o2605-quest_01_09";
    }

    public sealed partial class OpenAirMoment2605StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string O2605Quest0101 = "o2605-quest_01_01";
        public const string O2605Quest0102 = "o2605-quest_01_02";
        public const string O2605Quest0103 = "o2605-quest_01_03";
        public const string O2605Quest0104 = "o2605-quest_01_04";
        public const string O2605Quest0105 = "o2605-quest_01_05";
        public const string O2605Quest0106 = "o2605-quest_01_06";
        public const string O2605Quest0107 = "o2605-quest_01_07";
        public const string O2605Quest0108 = "o2605-quest_01_08";
        public const string O2605Quest0109 = "o2605-quest_01_09";
    }

    public sealed partial class OpenAirMoment2605StoryQuestStruct
    {
        public const string None = "none";
        public const string O2605Quest01010101 = "o2605-quest_01_01_01_01";
        public const string O2605Quest01020101 = "o2605-quest_01_02_01_01";
        public const string O2605Quest01020102 = "o2605-quest_01_02_01_02";
        public const string O2605Quest01030101 = "o2605-quest_01_03_01_01";
        public const string O2605Quest01030102 = "o2605-quest_01_03_01_02";
        public const string O2605Quest01030103 = "o2605-quest_01_03_01_03";
        public const string O2605Quest01030104 = "o2605-quest_01_03_01_04";
        public const string O2605Quest01040101 = "o2605-quest_01_04_01_01";
        public const string O2605Quest01040102 = "o2605-quest_01_04_01_02";
        public const string O2605Quest01040103 = "o2605-quest_01_04_01_03";
        public const string O2605Quest01040104 = "o2605-quest_01_04_01_04";
        public const string O2605Quest01040105 = "o2605-quest_01_04_01_05";
        public const string O2605Quest01050101 = "o2605-quest_01_05_01_01";
        public const string O2605Quest01050102 = "o2605-quest_01_05_01_02";
        public const string O2605Quest01050103 = "o2605-quest_01_05_01_03";
        public const string O2605Quest01050104 = "o2605-quest_01_05_01_04";
        public const string O2605Quest01060101 = "o2605-quest_01_06_01_01";
        public const string O2605Quest01060102 = "o2605-quest_01_06_01_02";
        public const string O2605Quest01060103 = "o2605-quest_01_06_01_03";
        public const string O2605Quest01060104 = "o2605-quest_01_06_01_04";
        public const string O2605Quest01070101 = "o2605-quest_01_07_01_01";
        public const string O2605Quest01070102 = "o2605-quest_01_07_01_02";
        public const string O2605Quest01070103 = "o2605-quest_01_07_01_03";
        public const string O2605Quest01070104 = "o2605-quest_01_07_01_04";
        public const string O2605Quest01070105 = "o2605-quest_01_07_01_05";
        public const string O2605Quest01080101 = "o2605-quest_01_08_01_01";
        public const string O2605Quest01080102 = "o2605-quest_01_08_01_02";
        public const string O2605Quest01080103 = "o2605-quest_01_08_01_03";
        public const string O2605Quest01080104 = "o2605-quest_01_08_01_04";
        public const string O2605Quest01090101 = "o2605-quest_01_09_01_01";
        public const string O2605Quest01090102 = "o2605-quest_01_09_01_02";
        public const string O2605Quest01090103 = "o2605-quest_01_09_01_03";
        public const string O2605Quest01090104 = "o2605-quest_01_09_01_04";
        public const string O2605Quest01090105 = "o2605-quest_01_09_01_05";
    }

    public sealed partial class OpenAirMoment2605StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string O2605Quest010101 = "o2605-quest_01_01_01";
        public const string O2605Quest010201 = "o2605-quest_01_02_01";
        public const string O2605Quest010301 = "o2605-quest_01_03_01";
        public const string O2605Quest010401 = "o2605-quest_01_04_01";
        public const string O2605Quest010501 = "o2605-quest_01_05_01";
        public const string O2605Quest010601 = "o2605-quest_01_06_01";
        public const string O2605Quest010701 = "o2605-quest_01_07_01";
        public const string O2605Quest010801 = "o2605-quest_01_08_01";
        public const string O2605Quest010901 = "o2605-quest_01_09_01";
    }

    public sealed partial class OpenAirMoment2605StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string O2605StoryReplayGroup01001 = "o2605-story-replay-group_01_001";
        public const string O2605StoryReplayGroup01002 = "o2605-story-replay-group_01_002";
        public const string O2605StoryReplayGroup01003 = "o2605-story-replay-group_01_003";
        public const string O2605StoryReplayGroup01004 = "o2605-story-replay-group_01_004";
        public const string O2605StoryReplayGroup01005 = "o2605-story-replay-group_01_005";
        public const string O2605StoryReplayGroup01006 = "o2605-story-replay-group_01_006";
        public const string O2605StoryReplayGroup01007 = "o2605-story-replay-group_01_007";
        public const string O2605StoryReplayGroup01008 = "o2605-story-replay-group_01_008";
        public const string O2605StoryReplayGroup01009 = "o2605-story-replay-group_01_009";
        public const string O2605StoryReplayGroup01010 = "o2605-story-replay-group_01_010";
    }

    public sealed partial class OpenAirMoment2605StoryStruct
    {
        public const string None = "none";
        public const string O2605Story01001 = "o2605-story_01_001";
        public const string O2605Story01002 = "o2605-story_01_002";
        public const string O2605Story01003 = "o2605-story_01_003";
        public const string O2605Story01004 = "o2605-story_01_004";
        public const string O2605Story01005 = "o2605-story_01_005";
        public const string O2605Story01006 = "o2605-story_01_006";
        public const string O2605Story01007 = "o2605-story_01_007";
        public const string O2605Story01008 = "o2605-story_01_008";
        public const string O2605Story01009 = "o2605-story_01_009";
        public const string O2605Story01010 = "o2605-story_01_010";
    }
}

namespace Solvira.EventStoryStructs.RainyBlue2606StoryStructs
{
    public sealed partial class RainyBlue2606StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string R2606Quest0101 = "r2606-quest_01_01";
        public const string R2606Quest0102 = "r2606-quest_01_02";
        public const string R2606Quest0103 = "r2606-quest_01_03";
        public const string R2606Quest0104 = "r2606-quest_01_04";
        public const string R2606Quest0105 = "r2606-quest_01_05";
        public const string R2606Quest0106 = "r2606-quest_01_06";
        public const string R2606Quest0107 = "r2606-quest_01_07";
        public const string R2606Quest0108 = "r2606-quest_01_08";
        public const string R2606Quest0109 = "r2606-quest_01_09";
        public const string R2606Quest0110 = "r2606-quest_01_10";
    }

    public sealed partial class RainyBlue2606StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string R2606Quest0101 = "r2606-quest_01_01";
        public const string R2606Quest0102 = "r2606-quest_01_02";
        public const string R2606Quest0103 = "r2606-quest_01_03";
        public const string R2606Quest0104 = "r2606-quest_01_04";
        public const string R2606Quest0105 = "r2606-quest_01_05";
        public const string R2606Quest0106 = "r2606-quest_01_06";
        public const string R2606Quest0107 = "r2606-quest_01_07";
        public const string R2606Quest0108 = "r2606-quest_01_08";
        public const string R2606Quest0109 = "r2606-quest_01_09";
        public const string R2606Quest0110 = "r2606-quest_01_10";
    }

    public sealed partial class RainyBlue2606StoryQuestStruct
    {
        public const string None = "none";
        public const string R2606Quest01010101 = "r2606-quest_01_01_01_01";
        public const string R2606Quest01020101 = "r2606-quest_01_02_01_01";
        public const string R2606Quest01020102 = "r2606-quest_01_02_01_02";
        public const string R2606Quest01030101 = "r2606-quest_01_03_01_01";
        public const string R2606Quest01030102 = "r2606-quest_01_03_01_02";
        public const string R2606Quest01030103 = "r2606-quest_01_03_01_03";
        public const string R2606Quest01030104 = "r2606-quest_01_03_01_04";
        public const string R2606Quest01040101 = "r2606-quest_01_04_01_01";
        public const string R2606Quest01040102 = "r2606-quest_01_04_01_02";
        public const string R2606Quest01040103 = "r2606-quest_01_04_01_03";
        public const string R2606Quest01040104 = "r2606-quest_01_04_01_04";
        public const string R2606Quest01050101 = "r2606-quest_01_05_01_01";
        public const string R2606Quest01050102 = "r2606-quest_01_05_01_02";
        public const string R2606Quest01050103 = "r2606-quest_01_05_01_03";
        public const string R2606Quest01050104 = "r2606-quest_01_05_01_04";
        public const string R2606Quest01050105 = "r2606-quest_01_05_01_05";
        public const string R2606Quest01060101 = "r2606-quest_01_06_01_01";
        public const string R2606Quest01060102 = "r2606-quest_01_06_01_02";
        public const string R2606Quest01060103 = "r2606-quest_01_06_01_03";
        public const string R2606Quest01060104 = "r2606-quest_01_06_01_04";
        public const string R2606Quest01070101 = "r2606-quest_01_07_01_01";
        public const string R2606Quest01070102 = "r2606-quest_01_07_01_02";
        public const string R2606Quest01070103 = "r2606-quest_01_07_01_03";
        public const string R2606Quest01070104 = "r2606-quest_01_07_01_04";
        public const string R2606Quest01070105 = "r2606-quest_01_07_01_05";
        public const string R2606Quest01080101 = "r2606-quest_01_08_01_01";
        public const string R2606Quest01080102 = "r2606-quest_01_08_01_02";
        public const string R2606Quest01080103 = "r2606-quest_01_08_01_03";
        public const string R2606Quest01080104 = "r2606-quest_01_08_01_04";
        public const string R2606Quest01090101 = "r2606-quest_01_09_01_01";
        public const string R2606Quest01090102 = "r2606-quest_01_09_01_02";
        public const string R2606Quest01090103 = "r2606-quest_01_09_01_03";
        public const string R2606Quest01090104 = "r2606-quest_01_09_01_04";
        public const string R2606Quest01100101 = "r2606-quest_01_10_01_01";
        public const string R2606Quest01100102 = "r2606-quest_01_10_01_02";
        public const string R2606Quest01100103 = "r2606-quest_01_10_01_03";
        public const string R2606Quest01100104 = "r2606-quest_01_10_01_04";
        public const string R2606Quest01100105 = "r2606-quest_01_10_01_05";
    }

    public sealed partial class RainyBlue2606StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string R2606Quest010101 = "r2606-quest_01_01_01";
        public const string R2606Quest010201 = "r2606-quest_01_02_01";
        public const string R2606Quest010301 = "r2606-quest_01_03_01";
        public const string R2606Quest010401 = "r2606-quest_01_04_01";
        public const string R2606Quest010501 = "r2606-quest_01_05_01";
        public const string R2606Quest010601 = "r2606-quest_01_06_01";
        public const string R2606Quest010701 = "r2606-quest_01_07_01";
        public const string R2606Quest010801 = "r2606-quest_01_08_01";
        public const string R2606Quest010901 = "r2606-quest_01_09_01";
        public const string R2606Quest011001 = "r2606-quest_01_10_01";
    }

    public sealed partial class RainyBlue2606StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string R2606StoryReplayGroup01001 = "r2606-story-replay-group_01_001";
        public const string R2606StoryReplayGroup01002 = "r2606-story-replay-group_01_002";
        public const string R2606StoryReplayGroup01003 = "r2606-story-replay-group_01_003";
        public const string R2606StoryReplayGroup01004 = "r2606-story-replay-group_01_004";
        public const string R2606StoryReplayGroup01005 = "r2606-story-replay-group_01_005";
        public const string R2606StoryReplayGroup01006 = "r2606-story-replay-group_01_006";
        public const string R2606StoryReplayGroup01007 = "r2606-story-replay-group_01_007";
        public const string R2606StoryReplayGroup01008 = "r2606-story-replay-group_01_008";
        public const string R2606StoryReplayGroup01009 = "r2606-story-replay-group_01_009";
        public const string R2606StoryReplayGroup01010 = "r2606-story-replay-group_01_010";
        public const string R2606StoryReplayGroup01011 = "r2606-story-replay-group_01_011";
    }

    public sealed partial class RainyBlue2606StoryStruct
    {
        public const string None = "none";
        public const string R2606Story01001 = "r2606-story_01_001";
        public const string R2606Story01002 = "r2606-story_01_002";
        public const string R2606Story01003 = "r2606-story_01_003";
        public const string R2606Story01004 = "r2606-story_01_004";
        public const string R2606Story01005 = "r2606-story_01_005";
        public const string R2606Story01006 = "r2606-story_01_006";
        public const string R2606Story01007 = "r2606-story_01_007";
        public const string R2606Story01008 = "r2606-story_01_008";
        public const string R2606Story01009 = "r2606-story_01_009";
        public const string R2606Story01010 = "r2606-story_01_010";
        public const string R2606Story01011 = "r2606-story_01_011";
    }
}

namespace Solvira.EventStoryStructs.RomanticUniform2608StoryStructs
{
    public sealed partial class RomanticUniform2608StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string R2608Quest0101 = "r2608-quest_01_01";
        public const string R2608Quest0102 = "r2608-quest_01_02";
        public const string R2608Quest0103 = "r2608-quest_01_03";
        public const string R2608Quest0104 = "r2608-quest_01_04";
        public const string R2608Quest0105 = "r2608-quest_01_05";
        public const string R2608Quest0106 = "r2608-quest_01_06";
        public const string R2608Quest0107 = "r2608-quest_01_07";
        public const string R2608Quest0108 = "r2608-quest_01_08";
    }

    public sealed partial class RomanticUniform2608StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string R2608Quest0101 = "r2608-quest_01_01";
        public const string R2608Quest0102 = "r2608-quest_01_02";
        public const string R2608Quest0103 = "r2608-quest_01_03";
        public const string R2608Quest0104 = "r2608-quest_01_04";
        public const string R2608Quest0105 = "r2608-quest_01_05";
        public const string R2608Quest0106 = "r2608-quest_01_06";
        public const string R2608Quest0107 = "r2608-quest_01_07";
        public const string R2608Quest0108 = "r2608-quest_01_08";
    }

    public sealed partial class RomanticUniform2608StoryQuestStruct
    {
        public const string None = "none";
        public const string R2608Quest01010101 = "r2608-quest_01_01_01_01";
        public const string R2608Quest01020101 = "r2608-quest_01_02_01_01";
        public const string R2608Quest01020102 = "r2608-quest_01_02_01_02";
        public const string R2608Quest01020103 = "r2608-quest_01_02_01_03";
        public const string R2608Quest01020104 = "r2608-quest_01_02_01_04";
        public const string R2608Quest01030101 = "r2608-quest_01_03_01_01";
        public const string R2608Quest01030102 = "r2608-quest_01_03_01_02";
        public const string R2608Quest01030103 = "r2608-quest_01_03_01_03";
        public const string R2608Quest01030104 = "r2608-quest_01_03_01_04";
        public const string R2608Quest01030105 = "r2608-quest_01_03_01_05";
        public const string R2608Quest01040101 = "r2608-quest_01_04_01_01";
        public const string R2608Quest01040102 = "r2608-quest_01_04_01_02";
        public const string R2608Quest01040103 = "r2608-quest_01_04_01_03";
        public const string R2608Quest01040104 = "r2608-quest_01_04_01_04";
        public const string R2608Quest01050101 = "r2608-quest_01_05_01_01";
        public const string R2608Quest01050102 = "r2608-quest_01_05_01_02";
        public const string R2608Quest01050103 = "r2608-quest_01_05_01_03";
        public const string R2608Quest01050104 = "r2608-quest_01_05_01_04";
        public const string R2608Quest01060101 = "r2608-quest_01_06_01_01";
        public const string R2608Quest01060102 = "r2608-quest_01_06_01_02";
        public const string R2608Quest01060103 = "r2608-quest_01_06_01_03";
        public const string R2608Quest01060104 = "r2608-quest_01_06_01_04";
        public const string R2608Quest01060105 = "r2608-quest_01_06_01_05";
        public const string R2608Quest01070101 = "r2608-quest_01_07_01_01";
        public const string R2608Quest01070102 = "r2608-quest_01_07_01_02";
        public const string R2608Quest01070103 = "r2608-quest_01_07_01_03";
        public const string R2608Quest01070104 = "r2608-quest_01_07_01_04";
        public const string R2608Quest01080101 = "r2608-quest_01_08_01_01";
        public const string R2608Quest01080102 = "r2608-quest_01_08_01_02";
        public const string R2608Quest01080103 = "r2608-quest_01_08_01_03";
        public const string R2608Quest01080104 = "r2608-quest_01_08_01_04";
        public const string R2608Quest01080105 = "r2608-quest_01_08_01_05";
    }

    public sealed partial class RomanticUniform2608StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string R2608Quest010101 = "r2608-quest_01_01_01";
        public const string R2608Quest010201 = "r2608-quest_01_02_01";
        public const string R2608Quest010301 = "r2608-quest_01_03_01";
        public const string R2608Quest010401 = "r2608-quest_01_04_01";
        public const string R2608Quest010501 = "r2608-quest_01_05_01";
        public const string R2608Quest010601 = "r2608-quest_01_06_01";
        public const string R2608Quest010701 = "r2608-quest_01_07_01";
        public const string R2608Quest010801 = "r2608-quest_01_08_01";
    }

    public sealed partial class RomanticUniform2608StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string R2608StoryReplayGroup01001 = "r2608-story-replay-group_01_001";
        public const string R2608StoryReplayGroup01002 = "r2608-story-replay-group_01_002";
        public const string R2608StoryReplayGroup01003 = "r2608-story-replay-group_01_003";
        public const string R2608StoryReplayGroup01004 = "r2608-story-replay-group_01_004";
        public const string R2608StoryReplayGroup01005 = "r2608-story-replay-group_01_005";
        public const string R2608StoryReplayGroup01006 = "r2608-story-replay-group_01_006";
        public const string R2608StoryReplayGroup01007 = "r2608-story-replay-group_01_007";
        public const string R2608StoryReplayGroup01008 = "r2608-story-replay-group_01_008";
        public const string R2608StoryReplayGroup01009 = "r2608-story-replay-group_01_009";
    }

    public sealed partial class RomanticUniform2608StoryStruct
    {
        public const string None = "none";
        public const string R2608Story01001 = "r2608-story_01_001";
        public const string R2608Story01002 = "r2608-story_01_002";
        public const string R2608Story01003 = "r2608-story_01_003";
        public const string R2608Story01004 = "r2608-story_01_004";
        public const string R2608Story01005 = "r2608-story_01_005";
        public const string R2608Story01006 = "r2608-story_01_006";
        public const string R2608Story01007 = "r2608-story_01_007";
        public const string R2608Story01008 = "r2608-story_01_008";
        public const string R2608Story01009 = "r2608-story_01_009";
    }
}

namespace Solvira.EventStoryStructs.TeaParty2603StoryStructs
{
    public sealed partial class TeaParty2603StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string T2603Quest0101 = "t2603-quest_01_01";
        public const string T2603Quest0102 = "t2603-quest_01_02";
        public const string T2603Quest0103 = "t2603-quest_01_03";
        public const string T2603Quest0104 = "t2603-quest_01_04";
        public const string T2603Quest0105 = "t2603-quest_01_05";
        public const string T2603Quest0106 = "t2603-quest_01_06";
        public const string T2603Quest0107 = "t2603-quest_01_07";
        public const string T2603Quest0108 = "t2603-quest_01_08";
        public const string T2603Quest0109 = "t2603-quest_01_09";
    }

    public sealed partial class TeaParty2603StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string T2603Quest0101 = "t2603-quest_01_01";
        public const string T2603Quest0102 = "t2603-quest_01_02";
        public const string T2603Quest0103 = "t2603-quest_01_03";
        public const string T2603Quest0104 = "t2603-quest_01_04";
        public const string T2603Quest0105 = "t2603-quest_01_05";
        public const string T2603Quest0106 = "t2603-quest_01_06";
        public const string T2603Quest0107 = "t2603-quest_01_07";
        public const string T2603Quest0108 = "t2603-quest_01_08";
        public const string T2603Quest0109 = "t2603-quest_01_09";
    }

    public sealed partial class TeaParty2603StoryQuestStruct
    {
        public const string None = "none";
        public const string T2603Quest01010101 = "t2603-quest_01_01_01_01";
        public const string T2603Quest01020101 = "t2603-quest_01_02_01_01";
        public const string T2603Quest01020102 = "t2603-quest_01_02_01_02";
        public const string T2603Quest01030101 = "t2603-quest_01_03_01_01";
        public const string T2603Quest01030102 = "t2603-quest_01_03_01_02";
        public const string T2603Quest01030103 = "t2603-quest_01_03_01_03";
        public const string T2603Quest01030104 = "t2603-quest_01_03_01_04";
        public const string T2603Quest01040101 = "t2603-quest_01_04_01_01";
        public const string T2603Quest01040102 = "t2603-quest_01_04_01_02";
        public const string T2603Quest01040103 = "t2603-quest_01_04_01_03";
        public const string T2603Quest01040104 = "t2603-quest_01_04_01_04";
        public const string T2603Quest01040105 = "t2603-quest_01_04_01_05";
        public const string T2603Quest01050101 = "t2603-quest_01_05_01_01";
        public const string T2603Quest01050102 = "t2603-quest_01_05_01_02";
        public const string T2603Quest01050103 = "t2603-quest_01_05_01_03";
        public const string T2603Quest01050104 = "t2603-quest_01_05_01_04";
        public const string T2603Quest01060101 = "t2603-quest_01_06_01_01";
        public const string T2603Quest01060102 = "t2603-quest_01_06_01_02";
        public const string T2603Quest01060103 = "t2603-quest_01_06_01_03";
        public const string T2603Quest01060104 = "t2603-quest_01_06_01_04";
        public const string T2603Quest01070101 = "t2603-quest_01_07_01_01";
        public const string T2603Quest01070102 = "t2603-quest_01_07_01_02";
        public const string T2603Quest01070103 = "t2603-quest_01_07_01_03";
        public const string T2603Quest01070104 = "t2603-quest_01_07_01_04";
        public const string T2603Quest01070105 = "t2603-quest_01_07_01_05";
        public const string T2603Quest01080101 = "t2603-quest_01_08_01_01";
        public const string T2603Quest01080102 = "t2603-quest_01_08_01_02";
        public const string T2603Quest01080103 = "t2603-quest_01_08_01_03";
        public const string T2603Quest01080104 = "t2603-quest_01_08_01_04";
        public const string T2603Quest01090101 = "t2603-quest_01_09_01_01";
        public const string T2603Quest01090102 = "t2603-quest_01_09_01_02";
        public const string T2603Quest01090103 = "t2603-quest_01_09_01_03";
        public const string T2603Quest01090104 = "t2603-quest_01_09_01_04";
        public const string T2603Quest01090105 = "t2603-quest_01_09_01_05";
    }

    public sealed partial class TeaParty2603StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string T2603Quest010101 = "t2603-quest_01_01_01";
        public const string T2603Quest010201 = "t2603-quest_01_02_01";
        public const string T2603Quest010301 = "t2603-quest_01_03_01";
        public const string T2603Quest010401 = "t2603-quest_01_04_01";
        public const string T2603Quest010501 = "t2603-quest_01_05_01";
        public const string T2603Quest010601 = "t2603-quest_01_06_01";
        public const string T2603Quest010701 = "t2603-quest_01_07_01";
        public const string T2603Quest010801 = "t2603-quest_01_08_01";
        public const string T2603Quest010901 = "t2603-quest_01_09_01";
    }

    public sealed partial class TeaParty2603StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string T2603StoryReplayGroup01001 = "t2603-story-replay-group_01_001";
        public const string T2603StoryReplayGroup01002 = "t2603-story-replay-group_01_002";
        public const string T2603StoryReplayGroup01003 = "t2603-story-replay-group_01_003";
        public const string T2603StoryReplayGroup01004 = "t2603-story-replay-group_01_004";
        public const string T2603StoryReplayGroup01005 = "t2603-story-replay-group_01_005";
        public const string T2603StoryReplayGroup01006 = "t2603-story-replay-group_01_006";
        public const string T2603StoryReplayGroup01007 = "t2603-story-replay-group_01_007";
        public const string T2603StoryReplayGroup01008 = "t2603-story-replay-group_01_008";
        public const string T2603StoryReplayGroup01009 = "t2603-story-replay-group_01_009";
        public const string T2603StoryReplayGroup01010 = "t2603-story-replay-group_01_010";
    }

    public sealed partial class TeaParty2603StoryStruct
    {
        public const string None = "none";
        public const string T2603Story01001 = "t2603-story_01_001";
        public const string T2603Story01002 = "t2603-story_01_002";
        public const string T2603Story01003 = "t2603-story_01_003";
        public const string T2603Story01004 = "t2603-story_01_004";
        public const string T2603Story01005 = "t2603-story_01_005";
        public const string T2603Story01006 = "t2603-story_01_006";
        public const string T2603Story01007 = "t2603-story_01_007";
        public const string T2603Story01008 = "t2603-story_01_008";
        public const string T2603Story01009 = "t2603-story_01_009";
        public const string T2603Story01010 = "t2603-story_01_010";
    }
}

namespace Solvira.EventStoryStructs.UnexpectedSummerVacation2607StoryStructs
{
    public sealed partial class UnexpectedSummerVacation2607StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string U2607Quest0101 = "u2607-quest_01_01";
        public const string U2607Quest0102 = "u2607-quest_01_02";
        public const string U2607Quest0103 = "u2607-quest_01_03";
        public const string U2607Quest0104 = "u2607-quest_01_04";
        public const string U2607Quest0105 = "u2607-quest_01_05";
        public const string U2607Quest0106 = "u2607-quest_01_06";
        public const string U2607Quest0107 = "u2607-quest_01_07";
        public const string U2607Quest0108 = "u2607-quest_01_08";
        public const string U2607Quest0109 = "u2607-quest_01_09";
        public const string U2607Quest0110 = "u2607-quest_01_10";
        public const string U2607Quest0111 = "u2607-quest_01_11";
        public const string U2607Quest0112 = "u2607-quest_01_12";
    }

    public sealed partial class UnexpectedSummerVacation2607StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string U2607Quest0101 = "u2607-quest_01_01";
        public const string U2607Quest0102 = "u2607-quest_01_02";
        public const string U2607Quest0103 = "u2607-quest_01_03";
        public const string U2607Quest0104 = "u2607-quest_01_04";
        public const string U2607Quest0105 = "u2607-quest_01_05";
        public const string U2607Quest0106 = "u2607-quest_01_06";
        public const string U2607Quest0107 = "u2607-quest_01_07";
        public const string U2607Quest0108 = "u2607-quest_01_08";
        public const string U2607Quest0109 = "u2607-quest_01_09";
        public const string U2607Quest0110 = "u2607-quest_01_10";
        public const string U2607Quest0111 = "u2607-quest_01_11";
        public const string U2607Quest0112 = "u2607-quest_01_12";
    }

    public sealed partial class UnexpectedSummerVacation2607StoryQuestStruct
    {
        public const string None = "none";
        public const string U2607Quest01010101 = "u2607-quest_01_01_01_01";
        public const string U2607Quest01020101 = "u2607-quest_01_02_01_01";
        public const string U2607Quest01030101 = "u2607-quest_01_03_01_01";
        public const string U2607Quest01040101 = "u2607-quest_01_04_01_01";
        public const string U2607Quest01040102 = "u2607-quest_01_04_01_02";
        public const string U2607Quest01050101 = "u2607-quest_01_05_01_01";
        public const string U2607Quest01050102 = "u2607-quest_01_05_01_02";
        public const string U2607Quest01050103 = "u2607-quest_01_05_01_03";
        public const string U2607Quest01050104 = "u2607-quest_01_05_01_04";
        public const string U2607Quest01060101 = "u2607-quest_01_06_01_01";
        public const string U2607Quest01060102 = "u2607-quest_01_06_01_02";
        public const string U2607Quest01060103 = "u2607-quest_01_06_01_03";
        public const string U2607Quest01060104 = "u2607-quest_01_06_01_04";
        public const string U2607Quest01070101 = "u2607-quest_01_07_01_01";
        public const string U2607Quest01070102 = "u2607-quest_01_07_01_02";
        public const string U2607Quest01070103 = "u2607-quest_01_07_01_03";
        public const string U2607Quest01070104 = "u2607-quest_01_07_01_04";
        public const string U2607Quest01080101 = "u2607-quest_01_08_01_01";
        public const string U2607Quest01080102 = "u2607-quest_01_08_01_02";
        public const string U2607Quest01080103 = "u2607-quest_01_08_01_03";
        public const string U2607Quest01080104 = "u2607-quest_01_08_01_04";
        public const string U2607Quest01080105 = "u2607-quest_01_08_01_05";
        public const string U2607Quest01090101 = "u2607-quest_01_09_01_01";
        public const string U2607Quest01090102 = "u2607-quest_01_09_01_02";
        public const string U2607Quest01090103 = "u2607-quest_01_09_01_03";
        public const string U2607Quest01090104 = "u2607-quest_01_09_01_04";
        public const string U2607Quest01100101 = "u2607-quest_01_10_01_01";
        public const string U2607Quest01100102 = "u2607-quest_01_10_01_02";
        public const string U2607Quest01100103 = "u2607-quest_01_10_01_03";
        public const string U2607Quest01100104 = "u2607-quest_01_10_01_04";
        public const string U2607Quest01110101 = "u2607-quest_01_11_01_01";
        public const string U2607Quest01110102 = "u2607-quest_01_11_01_02";
        public const string U2607Quest01110103 = "u2607-quest_01_11_01_03";
        public const string U2607Quest01110104 = "u2607-quest_01_11_01_04";
        public const string U2607Quest01110105 = "u2607-quest_01_11_01_05";
        public const string U2607Quest01120101 = "u2607-quest_01_12_01_01";
        public const string U2607Quest01120102 = "u2607-quest_01_12_01_02";
        public const string U2607Quest01120103 = "u2607-quest_01_12_01_03";
        public const string U2607Quest01120104 = "u2607-quest_01_12_01_04";
        public const string U2607Quest01120105 = "u2607-quest_01_12_01_05";
    }

    public sealed partial class UnexpectedSummerVacation2607StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string U2607Quest010101 = "u2607-quest_01_01_01";
        public const string U2607Quest010201 = "u2607-quest_01_02_01";
        public const string U2607Quest010301 = "u2607-quest_01_03_01";
        public const string U2607Quest010401 = "u2607-quest_01_04_01";
        public const string U2607Quest010501 = "u2607-quest_01_05_01";
        public const string U2607Quest010601 = "u2607-quest_01_06_01";
        public const string U2607Quest010701 = "u2607-quest_01_07_01";
        public const string U2607Quest010801 = "u2607-quest_01_08_01";
        public const string U2607Quest010901 = "u2607-quest_01_09_01";
        public const string U2607Quest011001 = "u2607-quest_01_10_01";
        public const string U2607Quest011101 = "u2607-quest_01_11_01";
        public const string U2607Quest011201 = "u2607-quest_01_12_01";
    }

    public sealed partial class UnexpectedSummerVacation2607StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string U2607StoryReplayGroup01001 = "u2607-story-replay-group_01_001";
        public const string U2607StoryReplayGroup01002 = "u2607-story-replay-group_01_002";
        public const string U2607StoryReplayGroup01003 = "u2607-story-replay-group_01_003";
        public const string U2607StoryReplayGroup01004 = "u2607-story-replay-group_01_004";
        public const string U2607StoryReplayGroup01005 = "u2607-story-replay-group_01_005";
        public const string U2607StoryReplayGroup01006 = "u2607-story-replay-group_01_006";
        public const string U2607StoryReplayGroup01007 = "u2607-story-replay-group_01_007";
        public const string U2607StoryReplayGroup01008 = "u2607-story-replay-group_01_008";
        public const string U2607StoryReplayGroup01009 = "u2607-story-replay-group_01_009";
        public const string U2607StoryReplayGroup01010 = "u2607-story-replay-group_01_010";
        public const string U2607StoryReplayGroup01011 = "u2607-story-replay-group_01_011";
        public const string U2607StoryReplayGroup01012 = "u2607-story-replay-group_01_012";
        public const string U2607StoryReplayGroup01013 = "u2607-story-replay-group_01_013";
    }

    public sealed partial class UnexpectedSummerVacation2607StoryStruct
    {
        public const string None = "none";
        public const string U2607Story01001 = "u2607-story_01_001";
        public const string U2607Story01002 = "u2607-story_01_002";
        public const string U2607Story01003 = "u2607-story_01_003";
        public const string U2607Story01004 = "u2607-story_01_004";
        public const string U2607Story01005 = "u2607-story_01_005";
        public const string U2607Story01006 = "u2607-story_01_006";
        public const string U2607Story01007 = "u2607-story_01_007";
        public const string U2607Story01008 = "u2607-story_01_008";
        public const string U2607Story01009 = "u2607-story_01_009";
        public const string U2607Story01010 = "u2607-story_01_010";
        public const string U2607Story01011 = "u2607-story_01_011";
        public const string U2607Story01012 = "u2607-story_01_012";
        public const string U2607Story01013 = "u2607-story_01_013";
    }
}

namespace Solvira.EventStoryStructs.Valentine2602StoryStructs
{
    public sealed partial class Valentine2602StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string V2602Quest0101 = "v2602-quest_01_01";
        public const string V2602Quest0102 = "v2602-quest_01_02";
        public const string V2602Quest0103 = "v2602-quest_01_03";
        public const string V2602Quest0104 = "v2602-quest_01_04";
        public const string V2602Quest0105 = "v2602-quest_01_05";
        public const string V2602Quest0106 = "v2602-quest_01_06";
        public const string V2602Quest0107 = "v2602-quest_01_07";
        public const string V2602Quest0108 = "v2602-quest_01_08";
        public const string V2602Quest0109 = "v2602-quest_01_09";
        public const string V2602Quest0110 = "v2602-quest_01_10";
        public const string V2602Quest0111 = "v2602-quest_01_11";
        public const string V2602Quest0112 = "v2602-quest_01_12";
        public const string V2602Quest0113 = "v2602-quest_01_13";
    }

    public sealed partial class Valentine2602StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string V2602Quest0101 = "v2602-quest_01_01";
        public const string V2602Quest0102 = "v2602-quest_01_02";
        public const string V2602Quest0103 = "v2602-quest_01_03";
        public const string V2602Quest0104 = "v2602-quest_01_04";
        public const string V2602Quest0105 = "v2602-quest_01_05";
        public const string V2602Quest0106 = "v2602-quest_01_06";
        public const string V2602Quest0107 = "v2602-quest_01_07";
        public const string V2602Quest0108 = "v2602-quest_01_08";
        public const string V2602Quest0109 = "v2602-quest_01_09";
        public const string V2602Quest0110 = "v2602-quest_01_10";
        public const string V2602Quest0111 = "v2602-quest_01_11";
        public const string V2602Quest0112 = "v2602-quest_01_12";
        public const string V2602Quest0113 = "v2602-quest_01_13";
    }

    public sealed partial class Valentine2602StoryQuestStruct
    {
        public const string None = "none";
        public const string V2602Quest01010101 = "v2602-quest_01_01_01_01";
        public const string V2602Quest01020101 = "v2602-quest_01_02_01_01";
        public const string V2602Quest01030101 = "v2602-quest_01_03_01_01";
        public const string V2602Quest01040101 = "v2602-quest_01_04_01_01";
        public const string V2602Quest01050101 = "v2602-quest_01_05_01_01";
        public const string V2602Quest01050102 = "v2602-quest_01_05_01_02";
        public const string V2602Quest01050103 = "v2602-quest_01_05_01_03";
        public const string V2602Quest01050104 = "v2602-quest_01_05_01_04";
        public const string V2602Quest01060101 = "v2602-quest_01_06_01_01";
        public const string V2602Quest01060102 = "v2602-quest_01_06_01_02";
        public const string V2602Quest01060103 = "v2602-quest_01_06_01_03";
        public const string V2602Quest01060104 = "v2602-quest_01_06_01_04";
        public const string V2602Quest01070101 = "v2602-quest_01_07_01_01";
        public const string V2602Quest01070102 = "v2602-quest_01_07_01_02";
        public const string V2602Quest01070103 = "v2602-quest_01_07_01_03";
        public const string V2602Quest01070104 = "v2602-quest_01_07_01_04";
        public const string V2602Quest01080101 = "v2602-quest_01_08_01_01";
        public const string V2602Quest01080102 = "v2602-quest_01_08_01_02";
        public const string V2602Quest01080103 = "v2602-quest_01_08_01_03";
        public const string V2602Quest01080104 = "v2602-quest_01_08_01_04";
        public const string V2602Quest01080105 = "v2602-quest_01_08_01_05";
        public const string V2602Quest01090101 = "v2602-quest_01_09_01_01";
        public const string V2602Quest01090102 = "v2602-quest_01_09_01_02";
        public const string V2602Quest01090103 = "v2602-quest_01_09_01_03";
        public const string V2602Quest01090104 = "v2602-quest_01_09_01_04";
        public const string V2602Quest01100101 = "v2602-quest_01_10_01_01";
        public const string V2602Quest01100102 = "v2602-quest_01_10_01_02";
        public const string V2602Quest01100103 = "v2602-quest_01_10_01_03";
        public const string V2602Quest01100104 = "v2602-quest_01_10_01_04";
        public const string V2602Quest01110101 = "v2602-quest_01_11_01_01";
        public const string V2602Quest01110102 = "v2602-quest_01_11_01_02";
        public const string V2602Quest01110103 = "v2602-quest_01_11_01_03";
        public const string V2602Quest01110104 = "v2602-quest_01_11_01_04";
        public const string V2602Quest01110105 = "v2602-quest_01_11_01_05";
        public const string V2602Quest01120101 = "v2602-quest_01_12_01_01";
        public const string V2602Quest01120102 = "v2602-quest_01_12_01_02";
        public const string V2602Quest01120103 = "v2602-quest_01_12_01_03";
        public const string V2602Quest01120104 = "v2602-quest_01_12_01_04";
        public const string V2602Quest01130101 = "v2602-quest_01_13_01_01";
        public const string V2602Quest01130102 = "v2602-quest_01_13_01_02";
        public const string V2602Quest01130103 = "v2602-quest_01_13_01_03";
        public const string V2602Quest01130104 = "v2602-quest_01_13_01_04";
        public const string V2602Quest01130105 = "v2602-quest_01_13_01_05";
    }

    public sealed partial class Valentine2602StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string V2602Quest010101 = "v2602-quest_01_01_01";
        public const string V2602Quest010201 = "v2602-quest_01_02_01";
        public const string V2602Quest010301 = "v2602-quest_01_03_01";
        public const string V2602Quest010401 = "v2602-quest_01_04_01";
        public const string V2602Quest010501 = "v2602-quest_01_05_01";
        public const string V2602Quest010601 = "v2602-quest_01_06_01";
        public const string V2602Quest010701 = "v2602-quest_01_07_01";
        public const string V2602Quest010801 = "v2602-quest_01_08_01";
        public const string V2602Quest010901 = "v2602-quest_01_09_01";
        public const string V2602Quest011001 = "v2602-quest_01_10_01";
        public const string V2602Quest011101 = "v2602-quest_01_11_01";
        public const string V2602Quest011201 = "v2602-quest_01_12_01";
        public const string V2602Quest011301 = "v2602-quest_01_13_01";
    }

    public sealed partial class Valentine2602StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string V2602StoryReplayGroup01001 = "v2602-story-replay-group_01_001";
        public const string V2602StoryReplayGroup01002 = "v2602-story-replay-group_01_002";
        public const string V2602StoryReplayGroup01003 = "v2602-story-replay-group_01_003";
        public const string V2602StoryReplayGroup01004 = "v2602-story-replay-group_01_004";
        public const string V2602StoryReplayGroup01005 = "v2602-story-replay-group_01_005";
        public const string V2602StoryReplayGroup01006 = "v2602-story-replay-group_01_006";
        public const string V2602StoryReplayGroup01007 = "v2602-story-replay-group_01_007";
        public const string V2602StoryReplayGroup01008 = "v2602-story-replay-group_01_008";
        public const string V2602StoryReplayGroup01009 = "v2602-story-replay-group_01_009";
        public const string V2602StoryReplayGroup01010 = "v2602-story-replay-group_01_010";
        public const string V2602StoryReplayGroup01011 = "v2602-story-replay-group_01_011";
        public const string V2602StoryReplayGroup01012 = "v2602-story-replay-group_01_012";
        public const string V2602StoryReplayGroup01013 = "v2602-story-replay-group_01_013";
        public const string V2602StoryReplayGroup01014 = "v2602-story-replay-group_01_014";
    }

    public sealed partial class Valentine2602StoryStruct
    {
        public const string None = "none";
        public const string V2602Story01001 = "v2602-story_01_001";
        public const string V2602Story01002 = "v2602-story_01_002";
        public const string V2602Story01003 = "v2602-story_01_003";
        public const string V2602Story01004 = "v2602-story_01_004";
        public const string V2602Story01005 = "v2602-story_01_005";
        public const string V2602Story01006 = "v2602-story_01_006";
        public const string V2602Story01007 = "v2602-story_01_007";
        public const string V2602Story01008 = "v2602-story_01_008";
        public const string V2602Story01009 = "v2602-story_01_009";
        public const string V2602Story01010 = "v2602-story_01_010";
        public const string V2602Story01011 = "v2602-story_01_011";
        public const string V2602Story01012 = "v2602-story_01_012";
        public const string V2602Story01013 = "v2602-story_01_013";
        public const string V2602Story01014 = "v2602-story_01_014";
    }
}

namespace Solvira.EventStoryStructs.XMas2025StoryStructs
{
    public sealed partial class XMas2025StoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string XMas2025Quest0101 = "x-mas-2025-quest_01_01";
        public const string XMas2025Quest0102 = "x-mas-2025-quest_01_02";
        public const string XMas2025Quest0103 = "x-mas-2025-quest_01_03";
        public const string XMas2025Quest0104 = "x-mas-2025-quest_01_04";
        public const string XMas2025Quest0105 = "x-mas-2025-quest_01_05";
        public const string XMas2025Quest0106 = "x-mas-2025-quest_01_06";
        public const string XMas2025Quest0107 = "x-mas-2025-quest_01_07";
        public const string XMas2025Quest0108 = "x-mas-2025-quest_01_08";
    }

    public sealed partial class XMas2025StoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string XMas2025Quest0101 = "x-mas-2025-quest_01_01";
        public const string XMas2025Quest0102 = "x-mas-2025-quest_01_02";
        public const string XMas2025Quest0103 = "x-mas-2025-quest_01_03";
        public const string XMas2025Quest0104 = "x-mas-2025-quest_01_04";
        public const string XMas2025Quest0105 = "x-mas-2025-quest_01_05";
        public const string XMas2025Quest0106 = "x-mas-2025-quest_01_06";
        public const string XMas2025Quest0107 = "x-mas-2025-quest_01_07";
        public const string XMas2025Quest0108 = "x-mas-2025-quest_01_08";
    }

    public sealed partial class XMas2025StoryQuestStruct
    {
        public const string None = "none";
        public const string XMas2025Quest01010101 = "x-mas-2025-quest_01_01_01_01";
        public const string XMas2025Quest01020101 = "x-mas-2025-quest_01_02_01_01";
        public const string XMas2025Quest01020102 = "x-mas-2025-quest_01_02_01_02";
        public const string XMas2025Quest01020103 = "x-mas-2025-quest_01_02_01_03";
        public const string XMas2025Quest01020104 = "x-mas-2025-quest_01_02_01_04";
        public const string XMas2025Quest01030101 = "x-mas-2025-quest_01_03_01_01";
        public const string XMas2025Quest01030102 = "x-mas-2025-quest_01_03_01_02";
        public const string XMas2025Quest01030103 = "x-mas-2025-quest_01_03_01_03";
        public const string XMas2025Quest01030104 = "x-mas-2025-quest_01_03_01_04";
        public const string XMas2025Quest01030105 = "x-mas-2025-quest_01_03_01_05";
        public const string XMas2025Quest01040101 = "x-mas-2025-quest_01_04_01_01";
        public const string XMas2025Quest01040102 = "x-mas-2025-quest_01_04_01_02";
        public const string XMas2025Quest01040103 = "x-mas-2025-quest_01_04_01_03";
        public const string XMas2025Quest01040104 = "x-mas-2025-quest_01_04_01_04";
        public const string XMas2025Quest01050101 = "x-mas-2025-quest_01_05_01_01";
        public const string XMas2025Quest01050102 = "x-mas-2025-quest_01_05_01_02";
        public const string XMas2025Quest01050103 = "x-mas-2025-quest_01_05_01_03";
        public const string XMas2025Quest01050104 = "x-mas-2025-quest_01_05_01_04";
        public const string XMas2025Quest01060101 = "x-mas-2025-quest_01_06_01_01";
        public const string XMas2025Quest01060102 = "x-mas-2025-quest_01_06_01_02";
        public const string XMas2025Quest01060103 = "x-mas-2025-quest_01_06_01_03";
        public const string XMas2025Quest01060104 = "x-mas-2025-quest_01_06_01_04";
        public const string XMas2025Quest01060105 = "x-mas-2025-quest_01_06_01_05";
        public const string XMas2025Quest01070101 = "x-mas-2025-quest_01_07_01_01";
        public const string XMas2025Quest01070102 = "x-mas-2025-quest_01_07_01_02";
        public const string XMas2025Quest01070103 = "x-mas-2025-quest_01_07_01_03";
        public const string XMas2025Quest01070104 = "x-mas-2025-quest_01_07_01_04";
        public const string XMas2025Quest01080101 = "x-mas-2025-quest_01_08_01_01";
        public const string XMas2025Quest01080102 = "x-mas-2025-quest_01_08_01_02";
        public const string XMas2025Quest01080103 = "x-mas-2025-quest_01_08_01_03";
        public const string XMas2025Quest01080104 = "x-mas-2025-quest_01_08_01_04";
        public const string XMas2025Quest01080105 = "x-mas-2025-quest_01_08_01_05";
    }

    public sealed partial class XMas2025StoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string XMas2025Quest010101 = "x-mas-2025-quest_01_01_01";
        public const string XMas2025Quest010201 = "x-mas-2025-quest_01_02_01";
        public const string XMas2025Quest010301 = "x-mas-2025-quest_01_03_01";
        public const string XMas2025Quest010401 = "x-mas-2025-quest_01_04_01";
        public const string XMas2025Quest010501 = "x-mas-2025-quest_01_05_01";
        public const string XMas2025Quest010601 = "x-mas-2025-quest_01_06_01";
        public const string XMas2025Quest010701 = "x-mas-2025-quest_01_07_01";
        public const string XMas2025Quest010801 = "x-mas-2025-quest_01_08_01";
    }

    public sealed partial class XMas2025StoryReplayGroupStruct
    {
        public const string None = "none";
        public const string XMas2025StoryReplayGroup01001 = "x-mas-2025-story-replay-group_01_001";
        public const string XMas2025StoryReplayGroup01002 = "x-mas-2025-story-replay-group_01_002";
        public const string XMas2025StoryReplayGroup01003 = "x-mas-2025-story-replay-group_01_003";
        public const string XMas2025StoryReplayGroup01004 = "x-mas-2025-story-replay-group_01_004";
        public const string XMas2025StoryReplayGroup01005 = "x-mas-2025-story-replay-group_01_005";
        public const string XMas2025StoryReplayGroup01006 = "x-mas-2025-story-replay-group_01_006";
        public const string XMas2025StoryReplayGroup01007 = "x-mas-2025-story-replay-group_01_007";
        public const string XMas2025StoryReplayGroup01008 = "x-mas-2025-story-replay-group_01_008";
        public const string XMas2025StoryReplayGroup01009 = "x-mas-2025-story-replay-group_01_009";
    }

    public sealed partial class XMas2025StoryStruct
    {
        public const string None = "none";
        public const string XMas2025Story01001 = "x-mas-2025-story_01_001";
        public const string XMas2025Story01002 = "x-mas-2025-story_01_002";
        public const string XMas2025Story01003 = "x-mas-2025-story_01_003";
        public const string XMas2025Story01004 = "x-mas-2025-story_01_004";
        public const string XMas2025Story01005 = "x-mas-2025-story_01_005";
        public const string XMas2025Story01006 = "x-mas-2025-story_01_006";
        public const string XMas2025Story01007 = "x-mas-2025-story_01_007";
        public const string XMas2025Story01008 = "x-mas-2025-story_01_008";
        public const string XMas2025Story01009 = "x-mas-2025-story_01_009";
    }
}

namespace Solvira.SideStoryStructs.Vive8zoStoryStructs
{
    public sealed partial class Vive8zoStoryQuestMainGroupRewardStruct
    {
        public const string None = "none";
        public const string Vive8zoQuest0101 = "vive8zo-quest_01_01";
        public const string Vive8zoQuest0102 = "vive8zo-quest_01_02";
        public const string Vive8zoQuest0103 = "vive8zo-quest_01_03";
        public const string Vive8zoQuest0104 = "vive8zo-quest_01_04";
        public const string Vive8zoQuest0105 = "vive8zo-quest_01_05";
        public const string Vive8zoQuest0106 = "vive8zo-quest_01_06";
        public const string Vive8zoQuest0107 = "vive8zo-quest_01_07";
        public const string Vive8zoQuest0108 = "vive8zo-quest_01_08";
        public const string Vive8zoQuest0109 = "vive8zo-quest_01_09";
        public const string Vive8zoQuest0110 = "vive8zo-quest_01_10";
        public const string Vive8zoQuest0111 = "vive8zo-quest_01_11";
        public const string Vive8zoQuest0112 = "vive8zo-quest_01_12";
        public const string Vive8zoQuest0113 = "vive8zo-quest_01_13";
        public const string Vive8zoQuest0114 = "vive8zo-quest_01_14";
        public const string Vive8zoQuest0115 = "vive8zo-quest_01_15";
        public const string Vive8zoQuest0116 = "vive8zo-quest_01_16";
        public const string Vive8zoQuest0117 = "vive8zo-quest_01_17";
        public const string Vive8zoQuest0118 = "vive8zo-quest_01_18";
        public const string Vive8zoQuest0119 = "vive8zo-quest_01_19";
        public const string Vive8zoQuest0120 = "vive8zo-quest_01_20";
        public const string Vive8zoQuest0121 = "vive8zo-quest_01_21";
        public const string Vive8zoQuest0122 = "vive8zo-quest_01_22";
        public const string Vive8zoQuest0123 = "vive8zo-quest_01_23";
        public const string Vive8zoQuest0124 = "vive8zo-quest_01_24";
        public const string Vive8zoQuest0125 = "vive8zo-quest_01_25";
        public const string Vive8zoQuest0126 = "vive8zo-quest_01_26";
        public const string Vive8zoQuest0127 = "vive8zo-quest_01_27";
        public const string Vive8zoQuest0128 = "vive8zo-quest_01_28";
        public const string Vive8zoQuest0129 = "vive8zo-quest_01_29";
        public const string Vive8zoQuest0130 = "vive8zo-quest_01_30";
        public const string Vive8zoQuest0131 = "vive8zo-quest_01_31";
        public const string Vive8zoQuest0132 = "vive8zo-quest_01_32";
        public const string Vive8zoQuest0133 = "vive8zo-quest_01_33";
        public const string Vive8zoQuest0134 = "vive8zo-quest_01_34";
        public const string Vive8zoQuest0135 = "vive8zo-quest_01_35";
        public const string Vive8zoQuest0136 = "vive8zo-quest_01_36";
        public const string Vive8zoQuest0137 = "vive8zo-quest_01_37";
        public const string Vive8zoQuest0138 = "vive8zo-quest_01_38";
        public const string Vive8zoQuest0139 = "vive8zo-quest_01_39";
        public const string Vive8zoQuest0140 = "vive8zo-quest_01_40";
        public const string Vive8zoQuest0141 = "vive8zo-quest_01_41";
        public const string Vive8zoQuest0142 = "vive8zo-quest_01_42";
        public const string Vive8zoQuest0143 = "vive8zo-quest_01_43";
        public const string Vive8zoQuest0144 = "vive8zo-quest_01_44";
    }

    public sealed partial class Vive8zoStoryQuestMainGroupStruct
    {
        public const string None = "none";
        public const string Vive8zoQuest0101 = "vive8zo-quest_01_01";
        public const string Vive8zoQuest0102 = "vive8zo-quest_01_02";
        public const string Vive8zoQuest0103 = "vive8zo-quest_01_03";
        public const string Vive8zoQuest0104 = "vive8zo-quest_01_04";
        public const string Vive8zoQuest0105 = "vive8zo-quest_01_05";
        public const string Vive8zoQuest0106 = "vive8zo-quest_01_06";
        public const string Vive8zoQuest0107 = "vive8zo-quest_01_07";
        public const string Vive8zoQuest0108 = "vive8zo-quest_01_08";
        public const string Vive8zoQuest0109 = "vive8zo-quest_01_09";
        public const string Vive8zoQuest0110 = "vive8zo-quest_01_10";
        public const string Vive8zoQuest0111 = "vive8zo-quest_01_11";
        public const string Vive8zoQuest0112 = "vive8zo-quest_01_12";
        public const string Vive8zoQuest0113 = "vive8zo-quest_01_13";
        public const string Vive8zoQuest0114 = "vive8zo-quest_01_14";
        public const string Vive8zoQuest0115 = "vive8zo-quest_01_15";
        public const string Vive8zoQuest0116 = "vive8zo-quest_01_16";
        public const string Vive8zoQuest0117 = "vive8zo-quest_01_17";
        public const string Vive8zoQuest0118 = "vive8zo-quest_01_18";
        public const string Vive8zoQuest0119 = "vive8zo-quest_01_19";
        public const string Vive8zoQuest0120 = "vive8zo-quest_01_20";
        public const string Vive8zoQuest0121 = "vive8zo-quest_01_21";
        public const string Vive8zoQuest0122 = "vive8zo-quest_01_22";
        public const string Vive8zoQuest0123 = "vive8zo-quest_01_23";
        public const string Vive8zoQuest0124 = "vive8zo-quest_01_24";
        public const string Vive8zoQuest0125 = "vive8zo-quest_01_25";
        public const string Vive8zoQuest0126 = "vive8zo-quest_01_26";
        public const string Vive8zoQuest0127 = "vive8zo-quest_01_27";
        public const string Vive8zoQuest0128 = "vive8zo-quest_01_28";
        public const string Vive8zoQuest0129 = "vive8zo-quest_01_29";
        public const string Vive8zoQuest0130 = "vive8zo-quest_01_30";
        public const string Vive8zoQuest0131 = "vive8zo-quest_01_31";
        public const string Vive8zoQuest0132 = "vive8zo-quest_01_32";
        public const string Vive8zoQuest0133 = "vive8zo-quest_01_33";
        public const string Vive8zoQuest0134 = "vive8zo-quest_01_34";
        public const string Vive8zoQuest0135 = "vive8zo-quest_01_35";
        public const string Vive8zoQuest0136 = "vive8zo-quest_01_36";
        public const string Vive8zoQuest0137 = "vive8zo-quest_01_37";
        public const string Vive8zoQuest0138 = "vive8zo-quest_01_38";
        public const string Vive8zoQuest0139 = "vive8zo-quest_01_39";
        public const string Vive8zoQuest0140 = "vive8zo-quest_01_40";
        public const string Vive8zoQuest0141 = "vive8zo-quest_01_41";
        public const string Vive8zoQuest0142 = "vive8zo-quest_01_42";
        public const string Vive8zoQuest0143 = "vive8zo-quest_01_43";
        public const string Vive8zoQuest0144 = "vive8zo-quest_01_44";
    }

    public sealed partial class Vive8zoStoryQuestStruct
    {
        public const string None = "none";
        public const string Vive8zoQuest01010101 = "vive8zo-quest_01_01_01_01";
        public const string Vive8zoQuest01020101 = "vive8zo-quest_01_02_01_01";
        public const string Vive8zoQuest01030101 = "vive8zo-quest_01_03_01_01";
        public const string Vive8zoQuest01040101 = "vive8zo-quest_01_04_01_01";
        public const string Vive8zoQuest01050101 = "vive8zo-quest_01_05_01_01";
        public const string Vive8zoQuest01060101 = "vive8zo-quest_01_06_01_01";
        public const string Vive8zoQuest01060102 = "vive8zo-quest_01_06_01_02";
        public const string Vive8zoQuest01070101 = "vive8zo-quest_01_07_01_01";
        public const string Vive8zoQuest01070102 = "vive8zo-quest_01_07_01_02";
        public const string Vive8zoQuest01080101 = "vive8zo-quest_01_08_01_01";
        public const string Vive8zoQuest01080102 = "vive8zo-quest_01_08_01_02";
        public const string Vive8zoQuest01090101 = "vive8zo-quest_01_09_01_01";
        public const string Vive8zoQuest01090102 = "vive8zo-quest_01_09_01_02";
        public const string Vive8zoQuest01100101 = "vive8zo-quest_01_10_01_01";
        public const string Vive8zoQuest01100102 = "vive8zo-quest_01_10_01_02";
        public const string Vive8zoQuest01110101 = "vive8zo-quest_01_11_01_01";
        public const string Vive8zoQuest01110102 = "vive8zo-quest_01_11_01_02";
        public const string Vive8zoQuest01110103 = "vive8zo-quest_01_11_01_03";
        public const string Vive8zoQuest01120101 = "vive8zo-quest_01_12_01_01";
        public const string Vive8zoQuest01120102 = "vive8zo-quest_01_12_01_02";
        public const string Vive8zoQuest01120103 = "vive8zo-quest_01_12_01_03";
        public const string Vive8zoQuest01130101 = "vive8zo-quest_01_13_01_01";
        public const string Vive8zoQuest01130102 = "vive8zo-quest_01_13_01_02";
        public const string Vive8zoQuest01130103 = "vive8zo-quest_01_13_01_03";
        public const string Vive8zoQuest01140101 = "vive8zo-quest_01_14_01_01";
        public const string Vive8zoQuest01140102 = "vive8zo-quest_01_14_01_02";
        public const string Vive8zoQuest01140103 = "vive8zo-quest_01_14_01_03";
        public const string Vive8zoQuest01150101 = "vive8zo-quest_01_15_01_01";
        public const string Vive8zoQuest01150102 = "vive8zo-quest_01_15_01_02";
        public const string Vive8zoQuest01150103 = "vive8zo-quest_01_15_01_03";
        public const string Vive8zoQuest01160101 = "vive8zo-quest_01_16_01_01";
        public const string Vive8zoQuest01160102 = "vive8zo-quest_01_16_01_02";
        public const string Vive8zoQuest01160103 = "vive8zo-quest_01_16_01_03";
        public const string Vive8zoQuest01170101 = "vive8zo-quest_01_17_01_01";
        public const string Vive8zoQuest01170102 = "vive8zo-quest_01_17_01_02";
        public const string Vive8zoQuest01170103 = "vive8zo-quest_01_17_01_03";
        public const string Vive8zoQuest01180101 = "vive8zo-quest_01_18_01_01";
        public const string Vive8zoQuest01180102 = "vive8zo-quest_01_18_01_02";
        public const string Vive8zoQuest01180103 = "vive8zo-quest_01_18_01_03";
        public const string Vive8zoQuest01190101 = "vive8zo-quest_01_19_01_01";
        public const string Vive8zoQuest01190102 = "vive8zo-quest_01_19_01_02";
        public const string Vive8zoQuest01190103 = "vive8zo-quest_01_19_01_03";
        public const string Vive8zoQuest01200101 = "vive8zo-quest_01_20_01_01";
        public const string Vive8zoQuest01200102 = "vive8zo-quest_01_20_01_02";
        public const string Vive8zoQuest01200103 = "vive8zo-quest_01_20_01_03";
        public const string Vive8zoQuest01210101 = "vive8zo-quest_01_21_01_01";
        public const string Vive8zoQuest01210102 = "vive8zo-quest_01_21_01_02";
        public const string Vive8zoQuest01210103 = "vive8zo-quest_01_21_01_03";
        public const string Vive8zoQuest01220101 = "vive8zo-quest_01_22_01_01";
        public const string Vive8zoQuest01220102 = "vive8zo-quest_01_22_01_02";
        public const string Vive8zoQuest01220103 = "vive8zo-quest_01_22_01_03";
        public const string Vive8zoQuest01230101 = "vive8zo-quest_01_23_01_01";
        public const string Vive8zoQuest01230102 = "vive8zo-quest_01_23_01_02";
        public const string Vive8zoQuest01230103 = "vive8zo-quest_01_23_01_03";
        public const string Vive8zoQuest01240101 = "vive8zo-quest_01_24_01_01";
        public const string Vive8zoQuest01240102 = "vive8zo-quest_01_24_01_02";
        public const string Vive8zoQuest01240103 = "vive8zo-quest_01_24_01_03";
        public const string Vive8zoQuest01250101 = "vive8zo-quest_01_25_01_01";
        public const string Vive8zoQuest01250102 = "vive8zo-quest_01_25_01_02";
        public const string Vive8zoQuest01250103 = "vive8zo-quest_01_25_01_03";
        public const string Vive8zoQuest01260101 = "vive8zo-quest_01_26_01_01";
        public const string Vive8zoQuest01260102 = "vive8zo-quest_01_26_01_02";
        public const string Vive8zoQuest01260103 = "vive8zo-quest_01_26_01_03";
        public const string Vive8zoQuest01270101 = "vive8zo-quest_01_27_01_01";
        public const string Vive8zoQuest01270102 = "vive8zo-quest_01_27_01_02";
        public const string Vive8zoQuest01270103 = "vive8zo-quest_01_27_01_03";
        public const string Vive8zoQuest01280101 = "vive8zo-quest_01_28_01_01";
        public const string Vive8zoQuest01280102 = "vive8zo-quest_01_28_01_02";
        public const string Vive8zoQuest01280103 = "vive8zo-quest_01_28_01_03";
        public const string Vive8zoQuest01290101 = "vive8zo-quest_01_29_01_01";
        public const string Vive8zoQuest01290102 = "vive8zo-quest_01_29_01_02";
        public const string Vive8zoQuest01290103 = "vive8zo-quest_01_29_01_03";
        public const string Vive8zoQuest01300101 = "vive8zo-quest_01_30_01_01";
        public const string Vive8zoQuest01300102 = "vive8zo-quest_01_30_01_02";
        public const string Vive8zoQuest01300103 = "vive8zo-quest_01_30_01_03";
        public const string Vive8zoQuest01310101 = "vive8zo-quest_01_31_01_01";
        public const string Vive8zoQuest01310102 = "vive8zo-quest_01_31_01_02";
        public const string Vive8zoQuest01310103 = "vive8zo-quest_01_31_01_03";
        public const string Vive8zoQuest01310104 = "vive8zo-quest_01_31_01_04";
        public const string Vive8zoQuest01320101 = "vive8zo-quest_01_32_01_01";
        public const string Vive8zoQuest01320102 = "vive8zo-quest_01_32_01_02";
        public const string Vive8zoQuest01320103 = "vive8zo-quest_01_32_01_03";
        public const string Vive8zoQuest01320104 = "vive8zo-quest_01_32_01_04";
        public const string Vive8zoQuest01330101 = "vive8zo-quest_01_33_01_01";
        public const string Vive8zoQuest01330102 = "vive8zo-quest_01_33_01_02";
        public const string Vive8zoQuest01330103 = "vive8zo-quest_01_33_01_03";
        public const string Vive8zoQuest01330104 = "vive8zo-quest_01_33_01_04";
        public const string Vive8zoQuest01340101 = "vive8zo-quest_01_34_01_01";
        public const string Vive8zoQuest01340102 = "vive8zo-quest_01_34_01_02";
        public const string Vive8zoQuest01340103 = "vive8zo-quest_01_34_01_03";
        public const string Vive8zoQuest01340104 = "vive8zo-quest_01_34_01_04";
        public const string Vive8zoQuest01350101 = "vive8zo-quest_01_35_01_01";
        public const string Vive8zoQuest01350102 = "vive8zo-quest_01_35_01_02";
        public const string Vive8zoQuest01350103 = "vive8zo-quest_01_35_01_03";
        public const string Vive8zoQuest01350104 = "vive8zo-quest_01_35_01_04";
        public const string Vive8zoQuest01360101 = "vive8zo-quest_01_36_01_01";
        public const string Vive8zoQuest01360102 = "vive8zo-quest_01_36_01_02";
        public const string Vive8zoQuest01360103 = "vive8zo-quest_01_36_01_03";
        public const string Vive8zoQuest01360104 = "vive8zo-quest_01_36_01_04";
        public const string Vive8zoQuest01370101 = "vive8zo-quest_01_37_01_01";
        public const string Vive8zoQuest01370102 = "vive8zo-quest_01_37_01_02";
        public const string Vive8zoQuest01370103 = "vive8zo-quest_01_37_01_03";
        public const string Vive8zoQuest01370104 = "vive8zo-quest_01_37_01_04";
        public const string Vive8zoQuest01380101 = "vive8zo-quest_01_38_01_01";
        public const string Vive8zoQuest01380102 = "vive8zo-quest_01_38_01_02";
        public const string Vive8zoQuest01380103 = "vive8zo-quest_01_38_01_03";
        public const string Vive8zoQuest01380104 = "vive8zo-quest_01_38_01_04";
        public const string Vive8zoQuest01390101 = "vive8zo-quest_01_39_01_01";
        public const string Vive8zoQuest01390102 = "vive8zo-quest_01_39_01_02";
        public const string Vive8zoQuest01390103 = "vive8zo-quest_01_39_01_03";
        public const string Vive8zoQuest01390104 = "vive8zo-quest_01_39_01_04";
        public const string Vive8zoQuest01400101 = "vive8zo-quest_01_40_01_01";
        public const string Vive8zoQuest01400102 = "vive8zo-quest_01_40_01_02";
        public const string Vive8zoQuest01400103 = "vive8zo-quest_01_40_01_03";
        public const string Vive8zoQuest01400104 = "vive8zo-quest_01_40_01_04";
        public const string Vive8zoQuest01410101 = "vive8zo-quest_01_41_01_01";
        public const string Vive8zoQuest01410102 = "vive8zo-quest_01_41_01_02";
        public const string Vive8zoQuest01410103 = "vive8zo-quest_01_41_01_03";
        public const string Vive8zoQuest01410104 = "vive8zo-quest_01_41_01_04";
        public const string Vive8zoQuest01420101 = "vive8zo-quest_01_42_01_01";
        public const string Vive8zoQuest01420102 = "vive8zo-quest_01_42_01_02";
        public const string Vive8zoQuest01420103 = "vive8zo-quest_01_42_01_03";
        public const string Vive8zoQuest01420104 = "vive8zo-quest_01_42_01_04";
        public const string Vive8zoQuest01430101 = "vive8zo-quest_01_43_01_01";
        public const string Vive8zoQuest01430102 = "vive8zo-quest_01_43_01_02";
        public const string Vive8zoQuest01430103 = "vive8zo-quest_01_43_01_03";
        public const string Vive8zoQuest01430104 = "vive8zo-quest_01_43_01_04";
        public const string Vive8zoQuest01440101 = "vive8zo-quest_01_44_01_01";
        public const string Vive8zoQuest01440102 = "vive8zo-quest_01_44_01_02";
        public const string Vive8zoQuest01440103 = "vive8zo-quest_01_44_01_03";
        public const string Vive8zoQuest01440104 = "vive8zo-quest_01_44_01_04";
        public const string Vive8zoQuest01450101 = "vive8zo-quest_01_45_01_01";
        public const string Vive8zoQuest01450102 = "vive8zo-quest_01_45_01_02";
        public const string Vive8zoQuest01450103 = "vive8zo-quest_01_45_01_03";
        public const string Vive8zoQuest01450104 = "vive8zo-quest_01_45_01_04";
    }

    public sealed partial class Vive8zoStoryQuestSubGroupStruct
    {
        public const string None = "none";
        public const string Vive8zoQuest010101 = "vive8zo-quest_01_01_01";
        public const string Vive8zoQuest010201 = "vive8zo-quest_01_02_01";
        public const string Vive8zoQuest010301 = "vive8zo-quest_01_03_01";
        public const string Vive8zoQuest010401 = "vive8zo-quest_01_04_01";
        public const string Vive8zoQuest010501 = "vive8zo-quest_01_05_01";
        public const string Vive8zoQuest010601 = "vive8zo-quest_01_06_01";
        public const string Vive8zoQuest010701 = "vive8zo-quest_01_07_01";
        public const string Vive8zoQuest010801 = "vive8zo-quest_01_08_01";
        public const string Vive8zoQuest010901 = "vive8zo-quest_01_09_01";
        public const string Vive8zoQuest011001 = "vive8zo-quest_01_10_01";
        public const string Vive8zoQuest011101 = "vive8zo-quest_01_11_01";
        public const string Vive8zoQuest011201 = "vive8zo-quest_01_12_01";
        public const string Vive8zoQuest011301 = "vive8zo-quest_01_13_01";
        public const string Vive8zoQuest011401 = "vive8zo-quest_01_14_01";
        public const string Vive8zoQuest011501 = "vive8zo-quest_01_15_01";
        public const string Vive8zoQuest011601 = "vive8zo-quest_01_16_01";
        public const string Vive8zoQuest011701 = "vive8zo-quest_01_17_01";
        public const string Vive8zoQuest011801 = "vive8zo-quest_01_18_01";
        public const string Vive8zoQuest011901 = "vive8zo-quest_01_19_01";
        public const string Vive8zoQuest012001 = "vive8zo-quest_01_20_01";
        public const string Vive8zoQuest012101 = "vive8zo-quest_01_21_01";
        public const string Vive8zoQuest012201 = "vive8zo-quest_01_22_01";
        public const string Vive8zoQuest012301 = "vive8zo-quest_01_23_01";
        public const string Vive8zoQuest012401 = "vive8zo-quest_01_24_01";
        public const string Vive8zoQuest012501 = "vive8zo-quest_01_25_01";
        public const string Vive8zoQuest012601 = "vive8zo-quest_01_26_01";
        public const string Vive8zoQuest012701 = "vive8zo-quest_01_27_01";
        public const string Vive8zoQuest012801 = "vive8zo-quest_01_28_01";
        public const string Vive8zoQuest012901 = "vive8zo-quest_01_29_01";
        public const string Vive8zoQuest013001 = "vive8zo-quest_01_30_01";
        public const string Vive8zoQuest013101 = "vive8zo-quest_01_31_01";
        public const string Vive8zoQuest013201 = "vive8zo-quest_01_32_01";
        public const string Vive8zoQuest013301 = "vive8zo-quest_01_33_01";
        public const string Vive8zoQuest013401 = "vive8zo-quest_01_34_01";
        public const string Vive8zoQuest013501 = "vive8zo-quest_01_35_01";
        public const string Vive8zoQuest013601 = "vive8zo-quest_01_36_01";
        public const string Vive8zoQuest013701 = "vive8zo-quest_01_37_01";
        public const string Vive8zoQuest013801 = "vive8zo-quest_01_38_01";
        public const string Vive8zoQuest013901 = "vive8zo-quest_01_39_01";
        public const string Vive8zoQuest014001 = "vive8zo-quest_01_40_01";
        public const string Vive8zoQuest014101 = "vive8zo-quest_01_41_01";
        public const string Vive8zoQuest014201 = "vive8zo-quest_01_42_01";
        public const string Vive8zoQuest014301 = "vive8zo-quest_01_43_01";
        public const string Vive8zoQuest014401 = "vive8zo-quest_01_44_01";
        public const string Vive8zoQuest014501 = "vive8zo-quest_01_45_01";
    }

    public sealed partial class Vive8zoStoryReplayGroupStruct
    {
        public const string None = "none";
        public const string Vive8zoStoryReplayGroup01001 = "vive8zo-story-replay-group_01_001";
        public const string Vive8zoStoryReplayGroup01002 = "vive8zo-story-replay-group_01_002";
        public const string Vive8zoStoryReplayGroup01003 = "vive8zo-story-replay-group_01_003";
        public const string Vive8zoStoryReplayGroup01004 = "vive8zo-story-replay-group_01_004";
        public const string Vive8zoStoryReplayGroup01005 = "vive8zo-story-replay-group_01_005";
        public const string Vive8zoStoryReplayGroup01006 = "vive8zo-story-replay-group_01_006";
        public const string Vive8zoStoryReplayGroup01007 = "vive8zo-story-replay-group_01_007";
        public const string Vive8zoStoryReplayGroup01008 = "vive8zo-story-replay-group_01_008";
        public const string Vive8zoStoryReplayGroup01009 = "vive8zo-story-replay-group_01_009";
        public const string Vive8zoStoryReplayGroup01010 = "vive8zo-story-replay-group_01_010";
        public const string Vive8zoStoryReplayGroup01011 = "vive8zo-story-replay-group_01_011";
        public const string Vive8zoStoryReplayGroup01012 = "vive8zo-story-replay-group_01_012";
        public const string Vive8zoStoryReplayGroup01013 = "vive8zo-story-replay-group_01_013";
        public const string Vive8zoStoryReplayGroup01014 = "vive8zo-story-replay-group_01_014";
        public const string Vive8zoStoryReplayGroup01015 = "vive8zo-story-replay-group_01_015";
        public const string Vive8zoStoryReplayGroup01016 = "vive8zo-story-replay-group_01_016";
        public const string Vive8zoStoryReplayGroup01017 = "vive8zo-story-replay-group_01_017";
        public const string Vive8zoStoryReplayGroup01018 = "vive8zo-story-replay-group_01_018";
        public const string Vive8zoStoryReplayGroup01019 = "vive8zo-story-replay-group_01_019";
        public const string Vive8zoStoryReplayGroup01020 = "vive8zo-story-replay-group_01_020";
        public const string Vive8zoStoryReplayGroup01021 = "vive8zo-story-replay-group_01_021";
        public const string Vive8zoStoryReplayGroup01022 = "vive8zo-story-replay-group_01_022";
        public const string Vive8zoStoryReplayGroup01023 = "vive8zo-story-replay-group_01_023";
        public const string Vive8zoStoryReplayGroup01024 = "vive8zo-story-replay-group_01_024";
        public const string Vive8zoStoryReplayGroup01025 = "vive8zo-story-replay-group_01_025";
        public const string Vive8zoStoryReplayGroup01026 = "vive8zo-story-replay-group_01_026";
        public const string Vive8zoStoryReplayGroup01027 = "vive8zo-story-replay-group_01_027";
        public const string Vive8zoStoryReplayGroup01028 = "vive8zo-story-replay-group_01_028";
        public const string Vive8zoStoryReplayGroup01029 = "vive8zo-story-replay-group_01_029";
        public const string Vive8zoStoryReplayGroup01030 = "vive8zo-story-replay-group_01_030";
        public const string Vive8zoStoryReplayGroup01031 = "vive8zo-story-replay-group_01_031";
        public const string Vive8zoStoryReplayGroup01032 = "vive8zo-story-replay-group_01_032";
        public const string Vive8zoStoryReplayGroup01033 = "vive8zo-story-replay-group_01_033";
        public const string Vive8zoStoryReplayGroup01034 = "vive8zo-story-replay-group_01_034";
        public const string Vive8zoStoryReplayGroup01035 = "vive8zo-story-replay-group_01_035";
        public const string Vive8zoStoryReplayGroup01036 = "vive8zo-story-replay-group_01_036";
        public const string Vive8zoStoryReplayGroup01037 = "vive8zo-story-replay-group_01_037";
        public const string Vive8zoStoryReplayGroup01038 = "vive8zo-story-replay-group_01_038";
        public const string Vive8zoStoryReplayGroup01039 = "vive8zo-story-replay-group_01_039";
        public const string Vive8zoStoryReplayGroup01040 = "vive8zo-story-replay-group_01_040";
        public const string Vive8zoStoryReplayGroup01041 = "vive8zo-story-replay-group_01_041";
        public const string Vive8zoStoryReplayGroup01042 = "vive8zo-story-replay-group_01_042";
        public const string Vive8zoStoryReplayGroup01043 = "vive8zo-story-replay-group_01_043";
        public const string Vive8zoStoryReplayGroup01044 = "vive8zo-story-replay-group_01_044";
        public const string Vive8zoStoryReplayGroup01045 = "vive8zo-story-replay-group_01_045";
    }

    public sealed partial class Vive8zoStoryStruct
    {
        public const string None = "none";
        public const string Vive8zoStory01001 = "vive8zo-story_01_001";
        public const string Vive8zoStory01002 = "vive8zo-story_01_002";
        public const string Vive8zoStory01003 = "vive8zo-story_01_003";
        public const string Vive8zoStory01004 = "vive8zo-story_01_004";
        public const string Vive8zoStory01005 = "vive8zo-story_01_005";
        public const string Vive8zoStory01006 = "vive8zo-story_01_006";
        public const string Vive8zoStory01007 = "vive8zo-story_01_007";
        public const string Vive8zoStory01008 = "vive8zo-story_01_008";
        public const string Vive8zoStory01009 = "vive8zo-story_01_009";
        public const string Vive8zoStory01010 = "vive8zo-story_01_010";
        public const string Vive8zoStory01011 = "vive8zo-story_01_011";
        public const string Vive8zoStory01012 = "vive8zo-story_01_012";
        public const string Vive8zoStory01013 = "vive8zo-story_01_013";
        public const string Vive8zoStory01014 = "vive8zo-story_01_014";
        public const string Vive8zoStory01015 = "vive8zo-story_01_015";
        public const string Vive8zoStory01016 = "vive8zo-story_01_016";
        public const string Vive8zoStory01017 = "vive8zo-story_01_017";
        public const string Vive8zoStory01018 = "vive8zo-story_01_018";
        public const string Vive8zoStory01019 = "vive8zo-story_01_019";
        public const string Vive8zoStory01020 = "vive8zo-story_01_020";
        public const string Vive8zoStory01021 = "vive8zo-story_01_021";
        public const string Vive8zoStory01022 = "vive8zo-story_01_022";
        public const string Vive8zoStory01023 = "vive8zo-story_01_023";
        public const string Vive8zoStory01024 = "vive8zo-story_01_024";
        public const string Vive8zoStory01025 = "vive8zo-story_01_025";
        public const string Vive8zoStory01026 = "vive8zo-story_01_026";
        public const string Vive8zoStory01027 = "vive8zo-story_01_027";
        public const string Vive8zoStory01028 = "vive8zo-story_01_028";
        public const string Vive8zoStory01029 = "vive8zo-story_01_029";
        public const string Vive8zoStory01030 = "vive8zo-story_01_030";
        public const string Vive8zoStory01031 = "vive8zo-story_01_031";
        public const string Vive8zoStory01032 = "vive8zo-story_01_032";
        public const string Vive8zoStory01033 = "vive8zo-story_01_033";
        public const string Vive8zoStory01034 = "vive8zo-story_01_034";
        public const string Vive8zoStory01035 = "vive8zo-story_01_035";
        public const string Vive8zoStory01036 = "vive8zo-story_01_036";
        public const string Vive8zoStory01037 = "vive8zo-story_01_037";
        public const string Vive8zoStory01038 = "vive8zo-story_01_038";
        public const string Vive8zoStory01039 = "vive8zo-story_01_039";
        public const string Vive8zoStory01040 = "vive8zo-story_01_040";
        public const string Vive8zoStory01041 = "vive8zo-story_01_041";
        public const string Vive8zoStory01042 = "vive8zo-story_01_042";
        public const string Vive8zoStory01043 = "vive8zo-story_01_043";
        public const string Vive8zoStory01044 = "vive8zo-story_01_044";
        public const string Vive8zoStory01045 = "vive8zo-story_01_045";
        public const string Vive8zoStory02001 = "vive8zo-story_02_001";
        public const string Block = "block";
    }
}
