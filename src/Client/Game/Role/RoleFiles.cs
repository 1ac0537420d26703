namespace Mofeng.Client.Game;

/// <summary>
/// The files of a role: six for the part that this machine decides, one for their edition, one for the seal over them, and one for what the
/// server owes him. Each is called by the role's id with one of these words behind it.
/// </summary>
internal static class RoleFiles
{
    public const string Tasks = "task", Places = "node", Schools = "school", People = "npc", Unlocks = "unlock", Edition = "edition", Seal = "seal", Owed = "owed";

    public static readonly string[] Story = ["", Tasks, Places, Schools, People, Unlocks];

    /// <summary>Files that are written together or not at all.</summary>
    public static readonly string[] All = [.. Story, Edition, Seal, Owed];
}
