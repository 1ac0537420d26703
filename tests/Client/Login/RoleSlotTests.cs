using Mofeng.Client.Game;
using Mofeng.Client.Net;
using Mofeng.Client.Resources;
using Mofeng.Engine.Core;
using Mofeng.Engine.Input;
using Mofeng.Engine.Widgets;
using Mofeng.Server.Roles;
using Mofeng.Tests.Server;

namespace Mofeng.Tests.Client.Login;

/// <summary>The page with the three places for roles, with the real server. The account has two: 阿青 and 阿红.</summary>
[Collection(GameCollection.Name)]
public sealed class RoleSlotTests : IAsyncLifetime
{
    /// <summary>In milliseconds: after so long the server has answered for sure.</summary>
    private const int AnswerTime = 200;

    private RunningServer _server = null!;
    private RoleGame _game = null!;

    private StGame Game => _game.Game;

    private Element Page => Game.Stage.Canvas.Find("Profile");

    private string? Question => Game.notice.IsAsking ? Game.notice.Element.Find<Text>("tips/des").Value : null;

    private string[] Names => [.. Page.Find("content").Children.Where(place => place.Active).Select(place => place.Find<Text>("Text_name").Value)];

    public async Task InitializeAsync()
    {
        _server = await RunningServer.Start();
        _game = new RoleGame();
        _game.LogIn(_server.World.GamePort);
        _game.Create("阿青");
        _game.Create("阿红");
        _game.Settle();
        Game.ClearRoleDAta();
        _game.LogIn(_server.World.GamePort);
        Game.Scenes.GoTo(StGame.GameScene.Profile);
        ComesBack();
    }

    public async Task DisposeAsync()
    {
        _game.Dispose();
        await _server.DisposeAsync();
    }

    [Fact]
    public void A_role_goes_only_after_the_question()
    {
        var place = PlaceOf("阿青");
        var role = Game.Loginroleinfo[place].Uid;
        Assert.Equal([false, false, true], Page.Find("CreateList").Children.Select(button => button.Active));
        Press("Delete");
        Assert.False(Page.Find<Button>("Jinru").Interactable);
        Press($"content/role_{place + 1}/Image_delete");
        Assert.Equal("是否删除当前角色？\n阿青", Question);
        Answer(yes: false);
        _game.LogIn(_server.World.GamePort);
        Assert.Equal(2, Game.Loginroleinfo.Count);

        Press($"content/role_{place + 1}/Image_delete");
        Answer(yes: true);
        _game.Until(() => _game.ShowsTip("删除角色成功！"));
        Assert.Equal(["阿红"], Names);
        Assert.True(Page.Find<Button>("Jinru").Interactable && Page.Find("resertlist").Child(0).Active);
        Assert.False(Page.Find("content/role_1/Image_delete").Active);
        Assert.Empty(Directory.EnumerateFiles(_game.Folder, $"{role}*"));
    }

    [Fact]
    public void A_role_comes_from_the_files_or_by_consent_from_the_server()
    {
        // The roles were made on another machine, so their story comes from the server's copy.
        Enter("阿红");
        Game.Loadouts.Choose(1);
        LeaveWorld();
        Enter("阿青");
        Assert.Equal(1, Game.bp_user.Taolu); // the hero has his own loadouts, not those of the role that was played before
        LeaveWorld();
        Enter("阿红");
        LeaveWorld();

        DeleteFiles("阿红");
        Choose("阿红");
        Press("Jinru");
        Assert.DoesNotContain(true, new[] { "Delete", $"resertlist/{PlaceOf("阿红") + 1}", "CreateList/Create_3" }.Select(button => Page.Find<Button>(button).Interactable));
        _game.Until(() => Question == "未读到本地档案，是否从服务器读取？");
        Assert.False(Page.Find<Button>("Jinru").Interactable);
        Answer(yes: false);

        Press("Jinru");
        _game.Until(() => Question is not null);
        Answer(yes: true);
        Arrives("阿红");
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, false)]
    [InlineData(true, true)]
    public void Files_from_last_week_do_not_replace_a_later_story(bool areWritten, bool wereMissing)
    {
        const int Week = 50;
        Enter("阿红");
        for (var saves = 0; saves < Week; saves++)
            Game.Saving.Now(); // the files get newer with each save, without the server knowing
        LeaveWorld();
        var backup = Directory.GetFiles(_game.Folder).ToDictionary(file => file, File.ReadAllBytes);
        if (wereMissing)
            EnterWithoutFiles("阿红");
        else
            Enter("阿红");
        Game.GetTask("10001")!.Status = BpTaskStatus.Done;
        if (!areWritten)
            Game.Saving.Disk = new FullDisk();
        Game.Saving.Now();
        Game.Saving.SendCopy();
        LeaveWorld();
        Game.Saving.Disk = new Disk();
        if (areWritten)
            foreach (var (file, content) in backup)
                File.WriteAllBytes(file, content);

        Enter("阿红");
        Assert.Equal(BpTaskStatus.Done, Game.GetTask("10001")!.Status);

        // Now the files are newer again. The server does not know the last change, and thinks that the role was played on another machine.
        Game.GetTask("10002")!.Status = BpTaskStatus.Done;
        LeaveWorld();
        RoleList.OutdateFiles(_server.World.Database, (int)Game.Loginroleinfo[PlaceOf("阿红")].Uid);
        Enter("阿红");
        Assert.Equal(BpTaskStatus.Done, Game.GetTask("10002")!.Status);
    }

    /// <summary>A role of another server may have the same number, so its files have the same names.</summary>
    [Fact]
    public void Files_of_another_hero_do_not_replace_a_story()
    {
        Enter("阿青");
        Game.GetTask("10001")!.Status = BpTaskStatus.Done;
        LeaveWorld();
        var (his, hers) = (KeyOf("阿青"), KeyOf("阿红"));
        foreach (var file in Directory.GetFiles(_game.Folder, his + "*"))
            File.Copy(file, Path.Combine(_game.Folder, hers + Path.GetFileName(file)[his.Length..]), overwrite: true);
        Enter("阿红");
        Assert.Equal(BpTaskStatus.Non, Game.GetTask("10001")!.Status);
    }

    [Fact]
    public void A_reborn_role_begins_its_story_again()
    {
        _game.LogIn(_server.World.GamePort);
        Choose("阿青");
        Press("Delete");
        Press($"resertlist/{PlaceOf("阿青") + 1}");
        Assert.Equal("转生后将重置所有任务状态！\n前世得过的历练，来世不会再给。\n交情、功能从头来过，学过的、穿着的、包里兜里的都还在。", Question);
        Answer(yes: true);
        Assert.False(Page.Find("content/role_1/Image_delete").Active); // no dialog may be left open: it would still be there on the map
        Arrives("阿青");
        Assert.Equal((2001, 0, 0), (Game.bp_user.Guanka, Game.bp_user.CurrentContentX, Game.bp_user.CurrentTask));
    }

    /// <summary>The server has let the hero in already. If the player presses Escape a few frames later, the link must stay.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Escape_comes_too_late_when_the_hero_is_in(int frames)
    {
        Choose("阿青");
        Press("Jinru");
        Thread.Sleep(AnswerTime);
        for (var frame = 0; frame < frames; frame++)
            Game.Stage.Tick(1 / 30.0);
        Game.Stage.Keyboard.Press(Key.Escape);
        Game.Stage.Keyboard.Release(Key.Escape);
        Arrives("阿青");
        _game.Pass(0.5);
        Assert.True(StNetworkController.GetInstance().IsConnected);
        Assert.Null(Question);
    }

    /// <summary>
    /// The player has already left for the login when the server lets his hero in. If the game took this answer, he would stand on the map
    /// without a server.
    /// </summary>
    [Fact]
    public void What_comes_for_the_page_that_goes_is_not_taken()
    {
        Choose("阿青");
        Press("Jinru");
        Thread.Sleep(AnswerTime);
        Game.GoToAccount();
        for (var frame = 0; frame < 10; frame++)
        {
            Game.Stage.Tick(1 / 30.0);
            Assert.Null(Game.Stage.Canvas.TryFind("MAIN"));
        }

        Assert.NotNull(Game.Stage.Canvas.TryFind("FirstUIforGame"));
        Assert.Equal("", Game.bp_user.Name);
    }

    [Fact]
    public void A_lost_link_leads_to_the_login()
    {
        _game.CutLine();
        Press("Jinru");
        Assert.Equal("与服务器断开连接，请重新连接游戏！", Question);
        Answer(yes: true);
        _game.Until(() => Game.Stage.Canvas.TryFind("FirstUIforGame") is not null);
    }

    /// <summary>Goes back from the map to the roles of the account, as the settings do it.</summary>
    private void LeaveWorld()
    {
        StNetworkController.GetInstance().Send(new C2GS { RoleLogout = new() { SwitchRole = true } });
        ComesBack();
    }

    private void ComesBack() => _game.Until(() => Game.Stage.Canvas.TryFind("Profile/content/role_1") is { Active: true });

    /// <summary>The files of this role begin with this number.</summary>
    private string KeyOf(string name) => $"{Game.Loginroleinfo[PlaceOf(name)].Uid}";

    private int PlaceOf(string name) => Game.Loginroleinfo.FindIndex(role => role.Name == name);

    private void Choose(string name) => Page.Find<Toggle>($"content/role_{PlaceOf(name) + 1}/Toggle").On = true;

    private void Enter(string name)
    {
        Choose(name);
        Press("Jinru");
        Arrives(name);
    }

    private void EnterWithoutFiles(string name)
    {
        DeleteFiles(name);
        Choose(name);
        Press("Jinru");
        _game.Until(() => Question is not null);
        Answer(yes: true);
        Arrives(name);
    }

    private void DeleteFiles(string name)
    {
        foreach (var file in Directory.GetFiles(_game.Folder, KeyOf(name) + "*"))
            File.Delete(file);
    }

    private void Arrives(string name)
    {
        _game.Until(() => Game.Stage.Canvas.TryFind("MAIN") is not null);
        Assert.Equal(name, Game.bp_user.Name);
    }

    private void Answer(bool yes) => Game.notice.Element.Find<Button>(yes ? "tips/btnlist/1" : "tips/btnlist/2").Click();

    private void Press(string button)
    {
        Assert.True(Page.Find(button).ActiveInTree && Page.Find<Button>(button).Interactable, button);
        Page.Find<Button>(button).Click();
    }

    private sealed class FullDisk : Disk
    {
        public override void Write(string path, ReadOnlySpan<byte> content) => throw new IOException("No space left");
    }
}
