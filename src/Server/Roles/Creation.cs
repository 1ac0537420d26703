/*
 * Creates a new role for a member who is logged in. Create first checks the number of roles, the
 * name and the talents, then registers the role, and only then opens the player and lets Fill set
 * the starting values from the tables. The welcome mail and the entry into the game follow. The
 * bundle is pushed last, since it carries the user and the skills that the earlier steps have
 * filled in.
 */
using Mofeng.Rules.Sums;
using Mofeng.Rules.Tables;
using Mofeng.Server.Slots;
using Mofeng.Server.Store;
using static Mofeng.Rules.Tables.DataDefaultUser.DataHeader;
using Talents = Mofeng.Rules.Tables.DataParameter.DataHeader;

namespace Mofeng.Server.Roles;

internal static class Creation
{
    private const int ManHead = 100;
    private const int WomanHead = 101;
    private const int LoadoutSize = 5;

    public static void Create(Member member, LoginRoleInfo request)
    {
        var (world, database) = (member.World, member.World.Database);
        if (RoleList.Count(database, member.Session) >= RoleList.Most)
            throw new Refusal("角色已满！");

        CheckName(request.Name, world.BannedWords);
        CheckTalents([request.Sta, request.Mus, request.Com, request.Luc], world.Tables.data_parameter);

        var id = Counters.NextRole(database, member.Now);
        // This fails when the name is taken, and it comes before the player is opened, so a
        // refused name leaves no half-filled player.
        if (!RoleList.Add(database, id, member.Session, request.Name, member.Now))
            throw new Refusal("名字已被使用！");

        var player = member.Open(id);
        Fill(player, request);
        Mails.Send(player, Mails.Welcome);
        Entering.Begin(player, request.UniqueMathineCode);
        player.Push(Bundles.New(player));
    }

    private static void CheckName(string name, string banned)
    {
        if (string.IsNullOrWhiteSpace(name))
            throw new Refusal("请输入2-6位字符！");
        // RoleName.Refusal returns the reason for a refusal, or null for a name that is allowed.
        if (RoleName.Refusal(name, banned) is { } refusal)
            throw new Refusal(refusal);
    }

    private static void CheckTalents(float[] talents, DataParameter limits)
    {
        var (least, most) = (limits.GetInt(Talents.CON_ATTR_MIN), limits.GetInt(Talents.CON_ATTE_MAX));
        // Each talent must be a whole number within the limits; 2.5 or NaN fails here. Only then
        // is the sum compared, so the cast to int cuts off no fraction. With limits of 1 to 10 and
        // a sum of 20, four times 5 passes, while 10, 10, 1 and 1 make 22 and are refused.
        if (!talents.All(talent => talent >= least && talent <= most && float.IsInteger(talent))
            || (int)talents.Sum() != limits.GetInt(Talents.CON_ATTR_SUM))
            throw Refusal.Invalid;
    }

    private static void Fill(Player player, LoginRoleInfo request)
    {
        var (tables, template, user) = (player.Tables, player.Tables.data_defaultuser, player.User);
        var arts = NewRole.Arts(tables);

        user.Id = player.Id;
        user.Name = request.Name;
        user.Sex = (Sex)request.Sex;
        user.HeadIcon = user.Sex == Sex.Man ? ManHead : WomanHead;
        user.Gold = template.GetInt(GOLD);
        user.Shengwang = template.GetInt(SHENGWANG);
        user.Gongxian = template.GetInt(GONGXIAN);
        user.Bagcount = user.MaxBag = template.GetInt(MAXBAG);
        user.Guanka = template.GetInt(GUANKA);
        user.Expandid = 1;
        user.Nowonlyid = 1_000_000;
        user.PlayerType = 1;
        user.Guide = 1;
        user.TitleName = 1;
        // The first row in table order is the starting division; an empty table gives 0.
        user.DivisionLevel = tables.data_TowerRank.Values.FirstOrDefault()?.GetInt(DataTowerRank.DataHeader.SERIAL) ?? 0;
        user.Vitality = tables.data_parameter.GetInt(Talents.huoli_max);
        // Vitality starts at its maximum, and the time stamp of now keeps Vigour from counting
        // recovery for the time before the role existed.
        user.VitalityTime = user.ZhenQiZhiDatetime = player.Now;
        user.Jingmai.AddRange(tables.data_jingmaiType.Keys.Select(meridian => new BpJingmai { Id = meridian, Jingmaichong = 1 }));

        // The first loadout is chosen from the start. Otherwise a hero who fights before he has opened the page for loadouts would have no
        // cards.
        user.Taolu = 1;
        // Each loadout gets exactly LoadoutSize places, with 0 for an empty one. The first begins
        // with the first starting art, or 0 if there is none, followed by four zeros.
        user.Taolu1.Add(arts.FirstOrDefault());
        user.Taolu1.AddRange(new int[LoadoutSize - 1]);
        user.Taolu2.AddRange(new int[LoadoutSize]);
        user.Taolu3.AddRange(new int[LoadoutSize]);

        // The base attributes must be in the list before the loop, which applies the passive gains
        // of the arts to them.
        user.Attributes.AddRange(NewRole.Attributes(request.Sta, request.Mus, request.Com, request.Luc, tables));
        foreach (var art in arts)
        {
            player.Skills.Add(new BpSkill { Serial = art, Level = 1 });
            // An art without a row in the skill table is still learnt but changes no attributes.
            // The gain is taken for level 1, the level at which the skill was just added.
            if (tables.data_skill.TryGetValue($"{art}", out var row))
                user.Attributes.Apply(SkillLearning.PassiveGain(row, 1, tables));
        }
    }
}
