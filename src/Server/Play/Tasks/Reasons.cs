namespace Mofeng.Server.Play.Tasks;

/// <summary>The reasons for which the game may ask for goods.</summary>
internal enum GrantedFor
{
    Task = 2,
    StartItem = 3,
    Craft = 4,
    Shop = 5,
    Gathering = 6,
    Greeting = 7,
    Battle = 8,
}

/// <summary>The reasons for which the game may report a payment.</summary>
internal enum PaidFor
{
    Task = 3,
    Gift = 4,
    Lesson = 5,
    Craft = 7,
    MoreRoom = 8,
    Travel = 10,
}
