namespace Mofeng.Client.Game;

/// <summary>
/// The steps at which the guide waits until the player opens a page, meets a person or sees a map. That page, person or map then asks for
/// its step and goes on with the lesson. All steps are saved with the hero, so a number must never change. Steps without a name only count
/// the presses within one page.
/// </summary>
public static partial class Lesson
{
    public const int
        NobodyMet = 1,
        AtSmallMap = 4,
        AtTeacher = 6,
        AtFirstArt = 7,
        AtLoadout = 11,
        AtDummy = 15,
        AtFirstFight = 16,
        AtPractice = 21,
        AtNewGear = 25,
        AtWayOut = 30,
        AtFurnace = 200,
        AtMedicine = 201,
        AtFriend = 32,
        AtGift = 33,
        AtFriendship = 37,
        AtManual = 41,
        AtMeridians = 47,
        AtSmith = 55,
        AtFirstCraft = 56,
        AtForge = 61,
        AtContest = 66,
        AtTower = 69,
        AtTowerShop = 70,
        AtTrials = 72,
        AtMaster = 75,
        AtGreeting = 76;
}
