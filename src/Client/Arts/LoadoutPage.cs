using System.Numerics;
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Fights;
using Mofeng.Rules.Tables;

namespace Mofeng.Client.Arts;

/// <summary>The hero's three loadouts. He fights with the chosen one.</summary>
public sealed class LoadoutPage : GamePart
{
    public const string LightName = "light";

    private const int Help = 6;

    /// <summary>
    /// The hint about the order of arts appears when a loadout has so many: with fewer the order hardly matters, and a newcomer has enough
    /// to read.
    /// </summary>
    private const int ArtsToOrder = 3;

    [Part("btnHelp")] private readonly Button _help = null!;
    [Part("hint")] private readonly Text _hint = null!;
    [Part("order")] private readonly Element _order = null!;
    [Part("sets")] private readonly Tabs taolubutton = null!;
    [Part("moved")] private readonly Image _moved = null!;

    private readonly TaoluItem[,] listtaoluItem = new TaoluItem[3, Loadouts.Size];
    private SkillScr _page = null!;
    private string _firstHint = "";
    private int _placed;

    /// <summary>Redraws all places as the hero's loadouts are now.</summary>
    public void FillTaolu()
    {
        taolubutton.Chosen = Game.GetUser().Taolu - 1;
        _order.Active = Game.GetfunctionIsOpen(StGame.AutoFight) && Game.Loadouts.Sets.Any(static set => set.Count(static art => art > 0) >= ArtsToOrder);
        for (var i = 0; i < listtaoluItem.GetLength(0); i++)
        {
            var unfed = Rehearsal.SilentAt(Game.Loadouts.Sets[i], Game.FightTables);
            for (var j = 0; j < listtaoluItem.GetLength(1); j++)
            {
                var art = Game.Loadouts.Sets[i].ElementAtOrDefault(j);
                Fill(i, j, art);
                listtaoluItem[i, j].Want.Value = unfed?.Id == art ? $"攒不够{PoolOf(unfed)}"
                    : Game.FightsByItself && Game.FightTables.Art(art) is { IsForOneBlow: true } ? "自动用不上"
                    : "";
            }
        }
    }

    /// <summary>Lights all places. The art goes into the one that the player presses next.</summary>
    public void JoinTaoluOnclick(BpSkill skill)
    {
        _placed = skill.Serial;
        Light(true);
        _hint.Value = $"把“{NameOf(_placed)}”放进一个亮起的格子。点别处，就先不放。";
    }

    public void TaoluJoinOnclick(int index, int index2)
    {
        Light(false);
        var before = Game.Loadouts.Sets.ElementAtOrDefault(index)?.ElementAtOrDefault(index2) ?? 0;
        if (!Game.Loadouts.Place(index, index2, _placed))
        {
            Game.Tips.Show("只有外功和内功能放进套路。");
            return;
        }

        Game.Tips.Show("设置成功");
        if (index != taolubutton.Chosen)
            _hint.Value = "<color=cinnabar>这一套没带在身上。要用它，点左边它的名字。</color>"; // it stays there until the next press
        else if (before != 0 && before != _placed)
            _hint.Value = $"“{NameOf(before)}”换了下来。只想调个先后，拖过去就行。";
    }

    /// <summary>While the player drags an art out of the list, shows it below the pointer; null hides it.</summary>
    public void Carry(BpSkill? art, Vector2 point)
    {
        if (art is null)
            _moved.Element.Active = false;
        else
            ShowMoved(art.Serial, point);
    }

    /// <summary>The player has dropped an art from the list: the place below the pointer takes it.</summary>
    public void Drop(BpSkill art, Vector2 point)
    {
        if (PlaceAt(point) is var (i, j))
            Place(art.Serial, i, j);
    }

    public void QuitTaoluOnclick(int index1, int index2)
    {
        if (!Game.Loadouts.Remove(index1, index2))
            Game.Tips.Show("套路不能为空！");
    }

    /// <summary>The player has pressed beside the places, so the art is not placed.</summary>
    public void PutOut() => Light(false);

    protected override void Wake()
    {
        _page = Element.GetInParents<SkillScr>()!;
        _firstHint = _hint.Value;
        _help.SetClick(static () => Game.ShowShuoming(Help, true));
        taolubutton.Changed += Game.Loadouts.Choose;
        for (var i = 0; i < listtaoluItem.GetLength(0); i++)
            for (var j = 0; j < listtaoluItem.GetLength(1); j++)
                listtaoluItem[i, j] = Take(i, j, Element.Find($"node{i}/griditem{j}"));
    }

    protected override void Enabled()
    {
        base.Enabled();
        FillTaolu();
    }

    protected override void Disabled()
    {
        base.Disabled();
        PutOut();
        _moved.Element.Active = false;
    }

    protected override void Listen(bool listens)
    {
        Hook.Set(ref Game.ArtsMoved, FillTaolu, listens);
        Hook.Set(ref Game.RoleBagRefresh, FillTaolu, listens);
    }

    private TaoluItem Take(int i, int j, Element place)
    {
        place.Find<Button>(LightName).SetClick(() => TaoluJoinOnclick(i, j));
        var drag = place.Get<LoadoutDrag>();
        drag.Moved = point => ShowMoved(Game.Loadouts.Sets[i][j], point);
        drag.Dropped = point => Drop(i, j, point);
        return new(place.Find<Thing>("Icon"), place.Find<Text>("name"), place.Find<Text>("want"), place.Find("change"), place.Find(LightName), drag);
    }

    private void ShowMoved(int art, Vector2 point)
    {
        _moved.Picture = Assets.GetSkillIcon(Tables.GetDataSkill($"{art}")?.GetData(DataSkill.DataHeader.ICON) ?? "");
        _moved.Element.WorldPosition = point;
        _moved.Element.Active = true;
    }

    /// <summary>
    /// The player has dragged an art to another place. In the same loadout the two arts change places, since the first one strikes first.
    /// Another loadout takes the art as well, and beside all places nothing changes.
    /// </summary>
    private void Drop(int i, int j, Vector2 point)
    {
        _moved.Element.Active = false;
        PutOut();
        if (PlaceAt(point) is not var (set, other))
            return;
        if (set == i)
            Game.Loadouts.Swap(i, j, other);
        else
            Place(Game.Loadouts.Sets[i][j], set, other);
    }

    private void Place(int art, int i, int j)
    {
        _placed = art;
        TaoluJoinOnclick(i, j);
    }

    private (int Set, int Place)? PlaceAt(Vector2 point)
    {
        for (var i = 0; i < listtaoluItem.GetLength(0); i++)
            for (var j = 0; j < listtaoluItem.GetLength(1); j++)
                if (listtaoluItem[i, j].Drag.Element.Contains(point))
                    return (i, j);
        return null;
    }

    private static string PoolOf(Art art) => Tables.GetDataSkillQi($"{art.CostPool}")?.GetData(DataSkillQi.DataHeader.COMMENT) ?? "";

    private static string NameOf(int art) => Tables.GetDataSkill($"{art}")?.GetData(DataSkill.DataHeader.NAME) ?? "";

    private void Fill(int i, int j, int art)
    {
        var place = listtaoluItem[i, j];
        place.Ready.Active = false;
        if (art == 0 || Tables.GetDataSkill($"{art}") is not { } row || Game.GetSkill($"{art}") is not { } skill)
        {
            place.Art.Clear();
            place.Drag.IsTaken = false;
            place.Art.SetClick(static () => Game.Tips.Show("先点左侧的武学，再点“进组”。"));
            place.Name.Value = "";
            return;
        }

        place.Art.Show(row);
        place.Drag.IsTaken = true;
        place.Art.SetClick(() => _page.SkillItem.UpdateRightBySkill(skill, IsTaolu: true, i, j));
        place.Name.Value = row.GetData(DataSkill.DataHeader.NAME);
        place.Ready.Active = Game.JudgeTupoIconIsHave(skill);
    }

    private void Light(bool isLit)
    {
        _hint.Value = _firstHint;
        Element.Get<Shortcut>().Action = isLit ? PutOut : null;
        foreach (var place in listtaoluItem)
            place.Light.Active = isLit;
    }

    private sealed record TaoluItem(Thing Art, Text Name, Text Want, Element Ready, Element Light, LoadoutDrag Drag);
}
