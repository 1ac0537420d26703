namespace Mofeng.Server.Play.Tasks;

/// <summary>Why the game asks for goods, as far as it may.</summary>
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

/// <summary>Why the game gives something up.</summary>
internal enum PaidFor
{
    Task = 3,
    Gift = 4,
    Lesson = 5,
    Craft = 7,
    MoreRoom = 8,
    Travel = 10,
}
