/*
 * Sends the finished form to the server as a request for a new hero and handles the answer.
 * JoinGame checks points and name, Create locks the form and sends, and Read takes what comes
 * back: a refusal unlocks the form, while the hero's own data lead to BeginStory, which fills the
 * state in Game and closes this page. BindCreation must run first, since it makes the _reply that
 * the other steps use and registers the page for messages.
 */
using System.Globalization;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Host;
using Mofeng.Engine.Widgets;
using Mofeng.Rules.Sums;

namespace Mofeng.Client.Login;

/// <summary>Asks the server for the new hero and begins his story.</summary>
public sealed partial class EnterGame : IMessageObserver
{
    private const int Player = 1;

    [Part("EntergameBtn")] private readonly Button _create = null!;
    [Part("mask")] private readonly Element _mask = null!;

    private Reply _reply = null!;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.ClientDataFieldNumber when message.ClientData.Field == SyncDataField.BpUser:
                BeginStory(message.ClientData);
                return true;
            case GS2C.LoginRoleRetFieldNumber:
                // Success alone opens nothing: the form stays locked until the hero's data arrive
                // in the case above. Only a refusal ends the request here.
                if (message.LoginRoleRet.Result == ResultType.Success)
                    return true;
                _reply.Came();
                Game.Tips.Show(message.LoginRoleRet.Reason);
                GiveBack();
                return true;
            default:
                return false;
        }
    }

    protected override void Destroyed()
    {
        Link.RemoveObserverReceive(this);
    }

    private void BindCreation()
    {
        _reply = new Reply(this, missed: GiveBack);
        _create.SetClick(JoinGame);
        Link.AddObserverReceive(this);
    }

    /// <summary>
    /// The first objection wins, and nothing is sent while one remains. The name is taken rune by
    /// rune, so a character stored as two UTF-16 units is looked up in the font as one.
    /// </summary>
    private void JoinGame()
    {
        if (point != 0)
            Game.Tips.Show("请分配先天属性");
        else if (RoleName.Refusal(Playername.Value, nameku) is { } objection)
            Game.Tips.Show(objection);
        else if (!Playername.Value.EnumerateRunes().All(character => Stage.Host.Fonts.Has(Face.SerifBold, character.Value)))
            Game.Tips.Show("名字里有写不出的字，换一个吧。");
        else if (!LostLink.LeadsToLogin())
            Create();
    }

    private void Create()
    {
        Game.notice.FillSlider();
        // Locked before the request leaves, so that a second press cannot ask for a second hero.
        SwitchForm(false);
        Link.ClearBufferReceive(); // messages for the hero who was played before would otherwise change this one
        _reply.Ask(new C2GS
        {
            LoginRoleInfo = new LoginRoleInfo
            {
                UniqueMathineCode = Installation.Id,
                Sta = _physique.Value,
                Mus = _muscle.Value,
                Com = _comprehension.Value,
                Luc = _luck.Value,
                Name = Playername.Value,
                Sex = (LoginRoleInfo.Types.SexType)sex,
                PlayerType = Player,
                HeadId = $"{Head}",
            },
        });
    }

    private void GiveBack()
    {
        SwitchForm(true);
        Game.notice.HideSlider();
    }

    private void SwitchForm(bool on)
    {
        _create.Interactable = on;
        _mask.Active = !on;
    }

    private void BeginStory(ClientData role)
    {
        Game.bptempuser = role.User.BpUser.Clone();
        Game.ActivityData.Clear();
        Game.ActivityData.AddRange(role.Activity);
        if (role.Skill is { } skills)
            Game.bptempskill.AddRange(skills.BpSkill);
        // Reads the id from bptempuser, which must be set by now.
        RememberFishing(Game.bptempuser.Id);
        Game.CreatRole();
        Game.Saving.SendCopy();
        _reply.Came();
        SwitchForm(true);
        Element.Active = false;
        Game.PlayVideo();
    }

    /// <summary>Notes in the account file that this hero has not seen the help on fishing yet.</summary>
    private static void RememberFishing(int role)
    {
        if (Game.accountdata is not { } account)
            return;
        // TryAdd keeps an entry that is already there, and the file is written only when one was
        // added. Hero 42 gets the key "42" with false.
        if ((account.FishIsShow ??= []).TryAdd(role.ToString(CultureInfo.InvariantCulture), false))
            Game.SaveAccount();
    }
}
