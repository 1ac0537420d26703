using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Engine.Core;
using Mofeng.Engine.Widgets;

namespace Mofeng.Client.Login;

/// <summary>The roles of the account that has logged in.</summary>
public sealed class Profile : Component
{
    private const string NotYet = "此功能暂未开放！";

    [Part("content")] private readonly Element transform_content = null!;
    [Part("CreateList")] private readonly Element _create = null!;
    [Part("Jinru")] private readonly Button btn_jinru = null!;
    [Part("Delete")] private readonly Button btn_delete = null!;
    [Part("resertlist")] private readonly Element _rebirth = null!;
    [Part("return")] private readonly Button _back = null!;
    [Part("server")] private readonly Text _server = null!;

    private static StGame Game => StGame.GetInstance();

    protected override void FirstFrame()
    {
        _server.Value = Game.playerdata.serverName;
        _back.SetClick(Leave);
        btn_jinru.SetClick(SayNotYet);
        btn_delete.SetClick(SayNotYet);
        foreach (var button in _create.Children.Concat(_rebirth.Children)) button.Get<Button>().SetClick(SayNotYet);
        Init();
    }

    private void Init()
    {
        var roles = Game.Loginroleinfo;
        for (int i = 0; i < transform_content.Children.Count; i++)
        {
            int index = i;
            var place = transform_content.Child(i).Get<UserItem>();
            place.Chosen += () => SetResertBtnShow(index);
            place.Element.Active = false;
            _create.Child(i).Active = i >= roles.Count;
            _rebirth.Child(i).Active = false;
            if (i < roles.Count) place.Show(roles[i]);
        }

        btn_jinru.Interactable = btn_delete.Element.Active = roles.Count > 0;
        if (roles.Count > 0) transform_content.Child(0).Get<UserItem>().Choose();
    }

    private void SetResertBtnShow(int index)
    {
        for (int i = 0; i < _rebirth.Children.Count; i++) _rebirth.Child(i).Active = i == index;
    }

    private static void SayNotYet() => Game.ShowTips(NotYet);

    private static void Leave()
    {
        StNetworkController.GetInstance().CloseNetwork();
        Game.SetScene(StGame.GameScene.FirstUIforGame);
    }
}
