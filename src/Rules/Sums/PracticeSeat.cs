namespace Mofeng.Rules.Sums;

/// <summary>One of the three places where martial arts are practised, as the role's record keeps it.</summary>
public sealed class PracticeSeat(BpUser role, int location)
{
    public static IReadOnlyList<PracticeSeat> All(BpUser role) => [new(role, 1), new(role, 2), new(role, 3)];

    public int Location => location;

    public bool IsOpen => location switch { 1 => true, 2 => role.Liangong2Seat, _ => role.Liangong3Seat };

    public bool IsTaken => Held.Art != 0;

    public Practised Held
    {
        get => location switch
        {
            1 => new(role.LiangongNAME1, role.Liangongtime1, role.LiangongShouyi1, Date(role.Liangongstarttime1)),
            2 => new(role.LiangongNAME2, role.Liangongtime2, role.LiangongShouyi2, Date(role.Liangongstarttime2)),
            _ => new(role.LiangongNAME3, role.Liangongtime3, role.LiangongShouyi3, Date(role.Liangongstarttime3)),
        };
        set
        {
            var start = value.Art == 0 ? "" : GameDate.Text(value.Start);
            switch (location)
            {
                case 1:
                    (role.LiangongNAME1, role.Liangongtime1, role.LiangongShouyi1, role.Liangongstarttime1) = (value.Art, value.Hours, value.FoodPercent, start);
                    break;
                case 2:
                    (role.LiangongNAME2, role.Liangongtime2, role.LiangongShouyi2, role.Liangongstarttime2) = (value.Art, value.Hours, value.FoodPercent, start);
                    break;
                default:
                    (role.LiangongNAME3, role.Liangongtime3, role.LiangongShouyi3, role.Liangongstarttime3) = (value.Art, value.Hours, value.FoodPercent, start);
                    break;
            }
        }
    }

    public LGInfo Info => new()
    {
        SkillId = Held.Art,
        Hours = Held.Hours,
        Location = location,
        StartTime = (long)(Held.Start - GameDate.Of(0)).TotalSeconds,
    };

    public void Open() => _ = location == 2 ? role.Liangong2Seat = true : role.Liangong3Seat = true;

    // If the start of a practice cannot be read, the latest date there is takes its place, so that the practice does not count as finished.
    private static DateTime Date(string text) => GameDate.Read(text) ?? DateTime.MaxValue;
}

/// <summary>The art that is practised at a place. If <paramref name="Art"/> is 0, the place is free.</summary>
public readonly record struct Practised(int Art, int Hours, int FoodPercent, DateTime Start);
