/*
 * Fills a person's page in one pass, in Init, from his table row, the hero's friendship record and
 * the hero's own list of arts. The lists are filled first, because the headings over them are
 * switched by the lists' counts. A press on an art hands its record to the one skillInfo panel of
 * the page, and the back button destroys the page.
 */
using Mofeng.Client.Game;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Tables;
using Mofeng.Rules.Texts;
using static Mofeng.Rules.Tables.DataNPC.DataHeader;

namespace Mofeng.Client.People;

/// <summary>The page about a person: how much he likes the hero, how strong he is, which arts he has and which gifts he likes.</summary>
public sealed class File : GamePart, IPageAbout<DataNPC>
{
    /// <summary>
    /// Pairs the attribute whose name is looked up with the column of the person's row that holds
    /// its value.
    /// </summary>
    private static readonly (BpAttributeName Name, DataNPC.DataHeader Cell)[] Strengths =
        [(BpAttributeName.Atk, ATK), (BpAttributeName.Nei, NEI), (BpAttributeName.Def, DEF), (BpAttributeName.Hp, HP)];

    [Part("Title")] private readonly PageTitle _title = null!;
    [Part("Person")] private readonly PersonFigure _person = null!;
    [Part("Favour")] private readonly FavourBar _favour = null!;
    [Part("Right/Text")] private readonly Text text_desc = null!;
    [Part("Right/Attributes")] private readonly Rows transform_shuxing = null!;
    [Part("Right/Skills")] private readonly Rows transform_skill = null!;
    [Part("Right/Likes")] private readonly Rows transform_xihao = null!;
    [Part("Right/Arts")] private readonly Element _arts = null!;
    [Part("Right/Likings")] private readonly Element _likings = null!;
    [Part("skillitem")] private readonly skillInfo SkillItem = null!;

    public void Init(DataNPC dataNpc)
    {
        _person.Show(dataNpc);
        // Without a friendship record this passes null, which the bar draws as level 1 with 0
        // points.
        _favour.Show(Game.GetNPCForTableid(dataNpc.GetData(SERIAL)));
        text_desc.Value = dataNpc.GetData(TEXT2);
        transform_shuxing.Show(Strengths, (Element row, (BpAttributeName Name, DataNPC.DataHeader Cell) strength) =>
        {
            row.Find<Text>("Name").Value = Tables.GetDataAttribute($"{(int)strength.Name}")?.GetData(DataAttribute.DataHeader.NAME) ?? "";
            row.Find<Text>("Value").Value = $"{dataNpc.GetInt(strength.Cell)}";
        });
        // The filter keeps only arts that are keys of Game.listSkill, and the press below relies
        // on that when it indexes the list with the same id.
        transform_skill.Show(ListCell.Ids(dataNpc.GetData(SkILL)).Where(Game.listSkill.ContainsKey), (Thing cell, string art) =>
        {
            cell.Show(Tables.GetDataSkill(art)!);
            cell.SetClick(() => SkillItem.UpdateRightBySkill(Game.listSkill[art]));
        });
        transform_xihao.Show(Like.Of(dataNpc), static (Thing cell, Like like) => cell.Show(like.Thing));
        _arts.Active = transform_skill.Count > 0;
        _likings.Active = _favour.Element.Active = transform_xihao.Count > 0; // only gifts bring people closer, so others need no bar
    }

    protected override void Wake() => _title.SetBackAction(Element.Destroy);
}
