/*
 * Shows the account's roles in a fixed row of places and keeps the chosen one in currentIndex.
 * Wake binds the buttons and starts listening to the link, then FirstFrame calls Init to fill the
 * places; Init runs again after a deletion. One index stands for the place, its create button, its
 * rebirth button and the role in Game.Loginroleinfo, so their orders must agree.
 */
using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>
/// The page with the roles of the account. This file shows them and lets the player choose one. <c>Profile.Entering.cs</c> takes the chosen
/// role into the world, <c>Profile.Deletion.cs</c> deletes it.
/// </summary>
public sealed partial class Profile : GamePart, IMessageObserver
{
    /// <summary>
    /// Matches no place: Select(None) hides the rebirth buttons, and OnClickJinru does nothing.
    /// </summary>
    private const int None = -1;

    [Part("content")] private readonly Element transform_content = null!;
    [Part("CreateList/Create_1")] private readonly Button btn_create_1 = null!;
    [Part("CreateList/Create_2")] private readonly Button btn_create_2 = null!;
    [Part("CreateList/Create_3")] private readonly Button btn_create_3 = null!;
    [Part("resertlist")] private readonly Element _rebirth = null!;
    [Part("return")] private readonly Button _back = null!;
    [Part("server")] private readonly Text _server = null!;

    private UserItem[] list_rofile = [];
    private Button[] _create = [];
    private int currentIndex = None;

    public bool Read(GS2C message)
    {
        switch (message.Field)
        {
            case GS2C.LoginRoleRetFieldNumber: TakeRefusal(message.LoginRoleRet); return true;
            case GS2C.DelRoleRetFieldNumber: TakeDeletion(message.DelRoleRet); return true;
            // TakeRole declines role data of kinds that this page does not use, so the result
            // depends on the message.
            case GS2C.ClientDataFieldNumber: return TakeRole(message.ClientData);
            default: return false;
        }
    }

    protected override void Wake()
    {
        Link.AddObserverReceive(this);
        list_rofile = [.. transform_content.Children.Select(place => place.Get<UserItem>())];
        _create = [btn_create_1, btn_create_2, btn_create_3];
        // The same index reaches into _create and _rebirth, so there may be no more places than
        // create buttons, which are three, or rebirth buttons.
        for (var i = 0; i < list_rofile.Length; i++)
        {
            // A lambda captures the loop variable itself, so without this copy each handler would
            // see its final value, 3 with three places.
            var index = i;
            list_rofile[i].Chosen += () => Select(index);
            list_rofile[i].Unwanted += () => OnClickDeleteUser(index);
            _create[i].SetClick(OnClickCreate);
            _rebirth.Child(i).Get<Button>().SetClick(AskForRebirth);
        }

        BindEntering();
        btn_delete.SetClick(OnClickDelete);
        _back.SetClick(Leave);
        // The button is picked at the moment of the press, so Enter leads to a new hero once the
        // last role is deleted.
        Element.Add(new Shortcut { Key = Key.Enter, Action = () => (Game.Loginroleinfo.Count > 0 ? btn_jinru : btn_create_1).Click() });
    }

    protected override void Enabled() => Game.notice.HideSlider();

    protected override void FirstFrame()
    {
        _server.Value = Game.playerdata.serverName;
        AudioHelper.Instance.PlayMusic(SoundNames.MusicOfLogin, goesOn: true); // a player who comes back from the world still hears the end of the map's music
        Init();
    }

    protected override void Destroyed() => Link.RemoveObserverReceive(this);

    /// <summary>
    /// With one role and three places, place 0 shows the role and places 1 and 2 show their create
    /// buttons. Roles beyond the last place are only logged, not shown.
    /// </summary>
    private void Init()
    {
        var roles = Game.Loginroleinfo;
        if (roles.Count > list_rofile.Length)
            Log.Error("ERROR");
        for (var i = 0; i < list_rofile.Length; i++)
        {
            var isTaken = i < roles.Count;
            _create[i].Element.Active = !isTaken;
            list_rofile[i].Element.Active = false;
            if (isTaken)
                list_rofile[i].Show(roles[i]);
        }

        btn_delete.Element.Active = roles.Count > 0;
        // Also calls SwitchEntering, which sets the enter button by the new number of roles.
        SetDeleting(false);
        // Clears the old choice first. With no roles left nothing else would, and currentIndex
        // would point past the end of the list.
        Select(None);
        if (roles.Count > 0)
            list_rofile[0].Choose();
        else
            EnterGame.Prepare();
    }

    private void Select(int index)
    {
        currentIndex = index;
        SetResertBtnShow(index);
    }

    /// <summary>
    /// Shows the rebirth button of the chosen role alone.
    /// </summary>
    private void SetResertBtnShow(int index)
    {
        for (var i = 0; i < _rebirth.Children.Count; i++)
            _rebirth.Child(i).Active = i == index;
    }

    private static void OnClickCreate() => Game.Scenes.GoTo(StGame.GameScene.Entergame);

    /// <summary>
    /// SwitchEntering locks the button for this while a role is being loaded, so the link is not
    /// closed in the middle of entering.
    /// </summary>
    private void Leave()
    {
        Link.CloseNetwork();
        Game.Scenes.GoTo(StGame.GameScene.FirstUIforGame);
    }
}
