using System.Globalization;
using System.Runtime.CompilerServices;
using Mofeng.Client.Game;
using Mofeng.Client.Resources;
using Mofeng.Engine.Archives;
using Mofeng.Tests.Client.Net;
using Request = Msg.Login.Login;

namespace Mofeng.Tests.Client;

/// <summary>A game with the real tables and maps, without pages. What the pages of login and roles do is done here in one line each.</summary>
internal sealed class RoleGame : IDisposable
{
    public const string Device = "pc";

    private readonly WaitingGame _game = new();
    private readonly Ear _replies = new(GS2C.LoginretFieldNumber, GS2C.RegistretFieldNumber, GS2C.LoginRoleRetFieldNumber, GS2C.ClientDataFieldNumber);

    public RoleGame(params (string Name, string Text)[] more)
    {
        File.WriteAllBytes(TableFile, more.Length == 0 ? MapContent.Packed.Value : Pack(more));
        LoadTables();
    }

    public StGame Game => _game.Game;

    public string Folder => Path.Combine(StResource.GetInstance().GetPersistentDataPath(), "Json");

    public void Until(Func<bool> reached, [CallerArgumentExpression(nameof(reached))] string awaited = "") => _game.Until(reached, awaited);

    /// <summary>Lets so many seconds pass. The server is not waited for.</summary>
    public void Pass(double seconds)
    {
        for (double past = 0; past < seconds; past += 1 / 30.0)
            _game.Tick();
    }

    /// <summary>Lets so many seconds pass with few pictures, which is faster.</summary>
    public void Hurry(double seconds)
    {
        const double Picture = 0.3;
        for (double past = 0; past < seconds; past += Picture)
            _game.Stage.Tick(Picture);
    }

    public bool ShowsTip(string text) => _game.ShowsTip(text);

    public void CutLine() => _game.Link.CloseNetwork();

    /// <summary>The link breaks for good. In the end the player gives up and closes the game.</summary>
    public void LoseLinkForGood()
    {
        _game.Link.SetAddress("127.0.0.1", "1");
        CutLine();
        Until(() => _game.Question == StGame.Disconnected);
        _game.AnswerYes();
        Until(() => Game.GetUser().Name.Length == 0);
        Restart();
    }

    /// <summary>Logs in and plays this role on, as the page of roles does it.</summary>
    public void Return(int port, int id)
    {
        LogIn(port);
        Assert.Equal(SyncDataField.Part, Enter(id));
        Assert.True(Game.JudgeRoleFile($"{id}") && Game.SetUserData(false));
        Game.Saving.SendCopy();
    }

    /// <inheritdoc cref="WaitingGame.Restart"/>
    public void Restart(bool isKilled = false)
    {
        _game.Restart(isKilled);
        LoadTables();
    }

    /// <summary>Logs into an account. If there is none yet, it is made first.</summary>
    public void LogIn(int port, string account = "player1")
    {
        _game.Link.SetAddress("127.0.0.1", port.ToString(CultureInfo.InvariantCulture));
        Assert.True(_game.Link.Connect());
        var login = new C2GS { Login = new Request { Login_ = new() { Account = account, Password = "secret1", ServerId = "1" } } };
        if (Ask(login).Loginret.Result == ResultType.Failed)
        {
            Ask(new C2GS { Regist = new() { Account = account, Password = "secret1", ServerId = "1" } });
            login = login.Clone();
            Game.KeepLogin(Ask(login).Loginret, "1", "本机");
        }
        else
        {
            Game.KeepLogin(_replies.Heard[^1].Loginret, "1", "本机");
        }
    }

    /// <summary>Makes a role and begins to play it.</summary>
    public void Create(string name = "阿青")
    {
        var role = Choose(new LoginRoleInfo { Name = name, Sta = 12, Mus = 8, Com = 10, Luc = 10, UniqueMathineCode = Device });
        Assert.Equal(SyncDataField.BpUser, role.Field);
        Game.bptempuser = role.User.BpUser.Clone();
        Game.bptempskill.AddRange(role.Skill.BpSkill);
        Game.CreatRole();
        Game.Saving.SendCopy();
        Game.Saving.Now();
    }

    /// <summary>Chooses a role of the account. The server's answer is then in <see cref="StGame.tempClientData"/>.</summary>
    public SyncDataField Enter(int id, string device = Device, bool reborn = false)
    {
        var role = Choose(new LoginRoleInfo { Uid = id, UniqueMathineCode = device, Reborn = reborn });
        Game.tempClientData = role.Clone();
        return role.Field;
    }

    public GS2C Ask(C2GS request)
    {
        _replies.Heard.Clear();
        _game.Link.AddObserverReceive(_replies);
        _game.Link.Send(request);
        Until(() => _replies.Heard.Count > 0);
        _game.Link.RemoveObserverReceive(_replies);
        return _replies.Heard[0];
    }

    /// <summary>Waits until the server has answered everything that was sent before.</summary>
    public void Settle()
    {
        for (var question = 0; question < 2; question++) // asks twice, because the first answer may belong to an older heartbeat
        {
            Game.hearttime = 2;
            _game.Link.Send(new C2GS { Ping = new() });
            Until(() => Game.hearttime < 2);
        }
    }

    public void Dispose() => _game.Dispose();

    private ClientData Choose(LoginRoleInfo role)
    {
        _replies.Heard.Clear();
        _game.Link.AddObserverReceive(_replies);
        _game.Link.Send(new C2GS { LoginRoleInfo = role });
        Until(() => _replies.Heard.Count == 2);
        _game.Link.RemoveObserverReceive(_replies);
        return _replies.Heard[1].ClientData;
    }

    private static string TableFile => Path.Combine(StResource.GetInstance().Settings.PackageFolder, "data.mossbin");

    private void LoadTables()
    {
        StResource.GetInstance().list_ab[StResource.ResoureType.data].Add(Archive.Open(TableFile, _game.Stage.Host)!);
        StResource.GetInstance().LoadData();
        Game.Scenes.IsFirst = false; // the tables are loaded: the login page must not load them again while the test uses them
    }

    private static byte[] Pack(IEnumerable<(string Name, string Text)> texts)
    {
        var archive = new ArchiveWriter();
        foreach (var (name, text) in texts)
            archive.AddText(name, text);
        var memory = new MemoryStream();
        archive.Write(memory);
        return memory.ToArray();
    }
}
