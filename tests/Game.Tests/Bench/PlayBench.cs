using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.CompilerServices;
using Google.Protobuf;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Files;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Storage;
using SkiaSharp;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Input;
using Vantro.Engine.Login;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.Missions;
using Vantro.Orvex.Starbase;
using Xunit;

namespace Orvex.Game.Tests.Bench;

/// <summary>
/// The whole game in this process, without a window: client and local server on one clock that only <see cref="Step"/> moves.
/// Play it by what a person does (<see cref="Click(string)"/>, <see cref="Type"/>), and read what its scene shows. An error that
/// was not announced with <see cref="Expect"/> fails the test. One at a time: put the test into the collection "one client".
/// </summary>
public sealed class PlayBench : IDisposable
{
    /// <summary>Seconds of the game in which each start of the client has all that the server tells.</summary>
    private const int LongestLogin = 15;

    /// <summary>Frames from one that is drawn to the next: what can't be drawn is a fault, too.</summary>
    private const int PictureEvery = 10;

    private readonly string _folder = GameFolder.Create("orvex-play-");
    private readonly SteppedTime _time = new();
    private readonly SteppedTime _serverTime = new();
    private readonly ConcurrentQueue<string> _errors = new();
    private readonly ConcurrentQueue<string> _log = new();
    private readonly List<string> _announced = [];
    private readonly List<string> _tolerated = [];
    private readonly bool _tellsStory;
    private readonly bool _longestNames;
    private readonly string _content;
    private bool _serverRuns;
    private bool _anyErrors;
    private readonly List<(Vector2 Point, double Time)> _clicks = [];

    /// <param name="scene">The scene to start with; null for an empty one.</param>
    /// <param name="tellsStory"><inheritdoc cref="LocalServerOptions.TellsStory" path="/summary"/></param>
    /// <param name="content">The folder of another world; null for the one that ships.</param>
    /// <param name="longestNames"><inheritdoc cref="LocalServerOptions.HasLongestNames" path="/summary"/></param>
    public PlayBench(string? scene = null, bool tellsStory = false, string? content = null, bool longestNames = false)
    {
        _longestNames = longestNames;
        _tellsStory = tellsStory;
        _time.Follower = _serverTime;
        _content = content ?? LocalServerOptions.ShippedContent;
        if (content is null)
        {
            FreshStore.Lay(Path.Combine(_folder, "server"));
        }

        StartServer();
        Log.Received += Note;
        ShaderFile.RegisterOwn();
        AssetLibrary.PictureReader = ReadUnseen;
        Mixer.HasDevice = false;
        KeptFile.OutlivesPowerCuts = false;
        MissionManager.ConsoleDialoguesEnabled = true;
        StarbaseManager.ExplainsAttacks = tellsStory;
        try
        {
            Launch(scene);
        }
        catch
        {
            // Or each later test of this process would fail with it.
            ExpectAnyErrors();
            Dispose();
            throw;
        }
    }

    public LocalServerHost Server { get; private set; }

    /// <summary>Seconds that a frame takes. In longer ones an hour passes sooner.</summary>
    public float Frame { get; set; } = 1 / 30f;

    /// <summary>What the client has asked the server for so far, as "GET /path 200", without the query.</summary>
    public string[] Requests => ServerLog
        .Select(static line => line.Split(' '))
        .Where(static words => words is [_, "GET" or "POST" or "PUT", _, _, ..] && words[2] != "/control")
        .Select(static words => $"{words[1]} {words[2].Split('?')[0]} {words[3]}")
        .ToArray();

    public string[] ServerLog
    {
        get
        {
            using var log = new StreamReader(new FileStream(Path.Combine(_folder, "server", "logs", "server.log"), FileMode.Open, FileAccess.Read, FileShare.ReadWrite));
            return log.ReadToEnd().Split('\n');
        }
    }

    [MemberNotNull(nameof(Server))]
    public void StartServer()
    {
        Server = LocalServerHost.Start(new LocalServerOptions
        {
            DataFolder = Path.Combine(_folder, "server"), ContentFolder = _content, Time = _serverTime,
            Seed = 1, OutlivesPowerCuts = false, TellsStory = _tellsStory, HasLongestNames = _longestNames
        });
        _serverRuns = true;
    }

    public void StopServer()
    {
        if (_serverRuns)
        {
            Server.Dispose();
        }

        _serverRuns = false;
    }

    /// <summary>Plays fate, as "./play ctl" does, and returns what that prints.</summary>
    public string Control(string command)
    {
        var (isDone, reply) = LocalServer.Control.ControlProgram.Send(Server.Address, command);
        Assert.True(isDone, $"The server refuses \"{command}\": {reply}");
        return reply;
    }

    /// <summary>Does something for the only player on the server, as another device would, and lets this client hear of it.</summary>
    internal void ActElsewhere(Action<Player> order) => Server.Get<Database>().InTransaction(() =>
    {
        var player = Server.Get<AccountBook>().People().Single();
        order(player);
        Server.Get<GamePush>().AskToSync(player.Id);
    });

    /// <summary>Changes something in the player's cloud save on another device. This one finds it when its window is chosen again.</summary>
    internal void SaveElsewhere(CloudSectionType type, Func<ByteString, IMessage> change)
    {
        ActElsewhere(player =>
        {
            var files = Server.Get<CloudFiles>();
            var file = CloudBlob.Parser.ParseFrom(files.Read(player.Id, "startup"));
            Assert.True(file.TryGetCloudSection(type, out var section));
            section.Write(change(section.Group).ToByteArray());
            files.Write(player.Id, "startup", file.ToByteArray());
        });
        Loop.Focus(true);
    }

    /// <summary>What the client has written to the disk and to the log, by its name.</summary>
    public IEnumerable<(string Name, string Text)> KeptFiles() => Directory.EnumerateFiles(_folder, "*", SearchOption.AllDirectories)
        .Where(file => !file.StartsWith(Path.Combine(_folder, "server"), StringComparison.Ordinal))
        .Select(static file => (Path.GetFileName(file), File.ReadAllText(file)))
        .Append(("log", string.Join('\n', _log)));

    /// <summary>Ends the client and starts it anew on what it left behind. The server goes on.</summary>
    /// <param name="meanwhile">What happens to the client's files before the start; gets their folder.</param>
    public void Restart(string? scene, Action<string>? meanwhile = null)
    {
        Quit();
        meanwhile?.Invoke(_folder);
        Launch(scene);
    }

    /// <summary>Somebody kills the client: it finds only what it has written until now. The server goes on.</summary>
    public void Kill(string? scene)
    {
        var (kept, written) = (Path.Combine(_folder, "client"), Path.Combine(_folder, "killed"));
        foreach (var file in Directory.GetFiles(kept, "*", SearchOption.AllDirectories))
        {
            var copy = Path.Combine(written, Path.GetRelativePath(kept, file));
            Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
            File.Copy(file, copy);
        }

        Restart(scene, _ =>
        {
            Directory.Delete(kept, recursive: true);
            Directory.Move(written, kept);
        });
    }

    /// <summary>Client and server are switched off for so many seconds, then start on what they left behind.</summary>
    public void RestartAll(string? scene, double away)
    {
        Quit();
        StopServer();
        _time.Advance(away);
        StartServer();
        Launch(scene);
    }

    /// <summary>
    /// Fails when the client has another idea than the server of anything that the player owns, and names both. What the server has, a new start
    /// of the client tells, which begins with nothing. It leads home, and ends faults on demand.
    /// </summary>
    public void AssertAgreed()
    {
        var differences = FindDifferences();
        Assert.True(differences.Count == 0, $"Client and server differ in {differences.Count} things:{Environment.NewLine}{string.Join(Environment.NewLine, differences)}");
    }

    /// <summary>What <see cref="AssertAgreed"/> names, and as it does.</summary>
    /// <param name="wait">Seconds for what is on its way. Meanwhile the neighbours gather points for their alliances.</param>
    public List<string> FindDifferences(float wait = 4)
    {
        Control("heal");
        Pass(wait);
        // The server's time stands still meanwhile, and the new start comes to this moment by its own clock: nothing gets on in between.
        var (moment, frame) = (DateTimeUtils.UtcNow, Frame);
        var client = new Possessions();
        (Frame, _time.Follower) = (1 / 30f, null);
        _time.SetClock(moment.AddSeconds(-LongestLogin) - _time.GetUtcNow());
        Restart("MasterScene");
        ArriveAtHome();
        Assert.True(DateTimeUtils.UtcNow < moment, "The login took too long for this.");
        Frame = 0.1f;
        StepUntil(() => DateTimeUtils.UtcNow >= moment, 2 * LongestLogin);
        var differences = client.Compare(new Possessions());
        (Frame, _time.Follower) = (frame, _serverTime);
        return differences;
    }

    /// <summary>Time goes on within a frame, too, as it does for players. The player puts the window away for a moment.</summary>
    public void PutTheWindowAway()
    {
        _time.Runs = true;
        Loop.Pause(true);
        Step();
        Loop.Pause(false);
    }

    /// <summary>Runs frames on both sides. Between two of them nothing is on its way.</summary>
    public void Step(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
        {
            Screen.IsSeen = Clock.Frame % PictureEvery == 0;
            Traffic.Step(_time, Frame, Server);
        }

        CheckErrors();
    }

    public void Pass(float seconds) => Step((int)MathF.Ceiling(seconds / Frame));

    public void StepUntil(Func<bool> condition, float seconds = 30, [CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        for (var left = seconds / Frame; !condition(); left--)
        {
            if (left <= 0)
            {
                // Only now: to read all that the game says takes longer than a frame.
                Assert.Fail($"This did not happen within {seconds} seconds of the game: {wanted}{Whereabouts()}{Unanswered()}");
            }

            Step();
        }
    }

    /// <summary>Waits until it holds, and still does a second later: another notice may take the place of one.</summary>
    public void StepUntilItLasts(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string wanted = "")
    {
        do
        {
            StepUntil(condition, wanted: wanted);
            Pass(1);
        }
        while (!condition());
    }

    /// <summary>Lets time pass in which it never happens. A look at the end would miss what has come and gone.</summary>
    public void PassWithout(Func<bool> unwanted, float seconds, [CallerArgumentExpression(nameof(unwanted))] string what = "")
    {
        for (var left = seconds / Frame; left > 0; left--)
        {
            Step();
            if (unwanted())
            {
                Assert.Fail($"This happened after {seconds - (left * Frame):0.0} seconds: {what}{Whereabouts()}");
            }
        }
    }

    /// <summary>Waits until the section is there and its screen takes clicks.</summary>
    public void Await(SectionID section)
    {
        StepUntil(() => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress, wanted: $"the section {section}");
        Pass(1);
    }

    /// <summary>How often the client sent a request to a path that holds these words.</summary>
    public int Asked(string words) => Requests.Count(request => request.Contains(words, StringComparison.Ordinal));

    /// <summary>Waits until a change that is in progress has led wherever it leads: another one is refused meanwhile.</summary>
    public void Settle() => StepUntil(static () => !Hub.SectionManager.IsSectionChangeInProgress);

    /// <summary>Sets out for a section, as a button for it would, also when something else opens at the same moment.</summary>
    /// <param name="args">What the section is to show.</param>
    public void LeaveFor(SectionID next, object? args = null)
    {
        Settle();
        Hub.SectionManager.TriggerSectionChange(next, args);
    }

    /// <summary>Leads to a section, whatever else opens on the way, and waits until its screen takes clicks.</summary>
    /// <inheritdoc cref="LeaveFor"/>
    public void Go(SectionID section, object? args = null)
    {
        StepUntil(() => !Hub.SectionManager.TriggerSectionChange(section, args) && Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress,
            wanted: $"the section {section}");
        Pass(1);
    }

    /// <summary>Signs out, and lets a new player come in the same window.</summary>
    public void ChangePlayer()
    {
        var login = Hub.App.AccountSystem.LoginAdapter;
        new Version3Account(login.UserPrefsAdapter, login.LoggerAdapter).TryClear();
        Hub.App.Reload();
        StepUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Login);
        ArriveAtHome();
    }

    /// <summary>Lets the login lead into the game. A message may open there at once.</summary>
    public void ArriveAtHome()
    {
        StepUntil(() => Hub.SectionManager.CurrentSection == SectionID.Starbase_Exterior && Shows("sign/commander"));
        Settle();
    }

    /// <summary>Begins anew as a player who has this already.</summary>
    /// <param name="gift">What "./play ctl give" can give.</param>
    public void BeginWith(string gift)
    {
        ArriveAtHome();
        Restart("MasterScene", _ => Control($"give {gift}"));
    }

    /// <summary>The templates of a bundle, loaded as the game does it.</summary>
    public List<SceneObject> LoadAll(string bundle)
    {
        var manager = Hub.AssetBundles.AssetBundleManager;
        var holder = new SceneObject("holder");
        var loads = manager.AssetBundleMasterIndexObject!.AssetBundles.Single(b => b.Name == bundle).Assets
            .Select(asset => manager.LoadAssetAsync(asset.HashedGuid, asset.Name, ResourceLoadPriority.Required, null, holder, false)).ToList();
        StepUntil(() => loads.All(static load => load!.IsDone()));
        return loads.Select(static load => load!.GetAsset(0)).OfType<SceneObject>().ToList();
    }

    /// <summary>Announces an error that belongs to the test, by a part of its text. It has to come.</summary>
    public void Expect(string error) => _announced.Add(error);

    /// <summary>Whether the next start lets a developer choose servers and account.</summary>
    public bool Asks { get; set; }

    /// <summary>Whether the next start on a new device tells how it all began, as it does for players.</summary>
    public bool TellsTheBeginning { get; set; }

    /// <summary>From now on errors are what the test is about, in whatever words.</summary>
    public void ExpectAnyErrors() => _anyErrors = true;

    /// <summary>Announces an error that may come any number of times, as from a line that is tried again and again.</summary>
    public void Tolerate(string error) => _tolerated.Add(error);

    /// <summary>Whoever shows each screen also shows those of which one stands at home already, and they tell.</summary>
    public void TolerateSecondScreens()
    {
        Tolerate("cannot register a new notification handler as MissionsHudViewController");
        Tolerate("cannot unregister MissionsHudViewController");
    }

    /// <summary>An element that can be seen, by its name or the end of its path ("dialog/close"). What is just coming is waited for.</summary>
    public SceneObject Find(string path)
    {
        WaitAMoment(() => Shows(path));
        return Elements.TryFind(path) ?? throw new Xunit.Sdk.XunitException($"\"{path}\" is not on the screen.{Whereabouts()}");
    }

    public bool Shows(string path) => Elements.TryFind(path) is not null;

    /// <summary>All that can be read on the screen, from the first object of the scene to the last.</summary>
    public IEnumerable<string> Texts => Scenes.FindAll<Label>().Select(label => label.Layout.Text);

    public string TextOf(string path) => Find(path).GetComponentInChildren<Label>()!.Layout.Text;

    /// <summary>On its middle, as soon as it takes clicks. Fails when something else would take this one, and says what.</summary>
    public void Click(string path)
    {
        WaitAMoment(() => Elements.TryFind(path) is { } wanted && TakesClicks(wanted));
        Click(Find(path));
    }

    /// <inheritdoc cref="Click(string)"/>
    public void Click(SceneObject wanted)
    {
        WaitAMoment(() => wanted == null || TakesClicks(wanted));
        Assert.True(Elements.TakesClicks(wanted, out var hit), hit is null
            ? $"\"{Elements.PathOf(wanted)}\" takes no click: it is hidden, still fading in, or nothing to click on."
            : $"A click on \"{Elements.PathOf(wanted)}\" meets \"{Elements.PathOf(hit)}\", which lies on top of it.");
        ClickAnew(((RectTransform)wanted.Transform).ScreenRect.Center);
    }

    /// <summary>With a finger. Where a mouse rests, a tip comes by itself.</summary>
    public void Touch(string path)
    {
        WaitAMoment(() => Elements.TryFind(path) is { } wanted && TakesClicks(wanted));
        InputQueue.Push(InputEvent.TouchDown(0, ((RectTransform)Find(path).Transform).ScreenRect.Center));
        Step(2);
        InputQueue.Push(InputEvent.TouchUp(0));
        Step();
    }

    public void PointAt(string path) => InputQueue.Push(InputEvent.MouseMove(((RectTransform)Find(path).Transform).ScreenRect.Center));

    /// <summary>A double click on its place, whatever lies there by the second half. An answer of the server comes in between.</summary>
    public void ClickTwice(string path) => ClickTwice(((RectTransform)Find(path).Transform).ScreenRect.Center);

    public void ClickTwice(Vector2 place)
    {
        Click(place);
        Pass(0.2f);
        Click(place);
    }

    /// <summary>Clicks the first label that says this, once nothing that fades out lies over it.</summary>
    public void ClickText(string words)
    {
        WaitAMoment(() => Find() is { } label && TakesClicks(label.SceneObject));
        Click(Find() ?? throw new Xunit.Sdk.XunitException($"Nothing says \"{words}\".{Whereabouts()}"));

        Label? Find() => Scenes.FindAll<Label>().Find(label => label.Layout.Text == words && label.SceneObject.ActiveInHierarchy);
    }

    /// <summary>Where it stands, whatever lies there.</summary>
    public void Click(Component part) => ClickAnew(((RectTransform)part.Transform).ScreenRect.Center);

    /// <summary>Whether a click on its middle would reach it.</summary>
    public static bool TakesClicks(SceneObject wanted) => Elements.TakesClicks(wanted, out _);

    public void Click(Vector2 point)
    {
        InputQueue.Push(InputEvent.MouseMove(point));
        InputQueue.Push(InputEvent.MouseDown());
        Step();
        InputQueue.Push(InputEvent.MouseUp());
        Step();
        _clicks.Add((point, Clock.UnscaledTime));
    }

    /// <summary>A hand that has just clicked there takes its time, or it would be a double click.</summary>
    private void ClickAnew(Vector2 point)
    {
        while (_clicks.Exists(last => Vector2.Distance(last.Point, point) < 20 && Clock.UnscaledTime - last.Time is >= 0 and < 0.45))
        {
            Step();
        }

        Click(point);
    }

    /// <param name="rest">Frames before the button is let go. After some of them nothing coasts on.</param>
    public void Drag(Vector2 from, Vector2 to, int frames = 6, int rest = 0)
    {
        InputQueue.Push(InputEvent.MouseMove(from));
        InputQueue.Push(InputEvent.MouseDown());
        for (var i = 1; i <= frames; i++)
        {
            InputQueue.Push(InputEvent.MouseMove(Vector2.Lerp(from, to, (float)i / frames)));
            Step();
        }

        Step(rest);
        InputQueue.Push(InputEvent.MouseUp());
        Step();
    }

    public void Scroll(float notches)
    {
        InputQueue.Push(InputEvent.Wheel(new Vector2(0, notches)));
        Step();
    }

    public void Type(string text)
    {
        InputQueue.Push(InputEvent.Typed(text));
        Step();
    }

    public void Press(Key key)
    {
        InputQueue.Push(InputEvent.KeyDown(key));
        Step();
        InputQueue.Push(InputEvent.KeyUp(key));
        Step();
    }

    public void Dispose()
    {
        Quit();
        StopServer();
        try
        {
            Jobs.Await();
            CheckErrors();
        }
        finally
        {
            Log.Received -= Note;
            // The server's log there explains errors.
            GameFolder.Delete(_folder);
        }

        Assert.True(_announced.Count == 0, $"This error was announced and never came: {string.Join(" | ", _announced)}");
    }

    /// <summary>Nobody sees the pictures here: one is unpacked when somebody asks for its pixels.</summary>
    private static Texture ReadUnseen(byte[] file)
    {
        var size = SKBitmap.DecodeBounds(file);
        if (size.IsEmpty)
        {
            throw new InvalidDataException("The file is no picture.");
        }

        var picture = new Texture(size.Width, size.Height, TextureFormat.ARGB32) { Source = () => PictureFile.Read(file).Data };
        picture.Apply();
        return picture;
    }

    private void Quit()
    {
        Screen.IsSeen = true;
        GameClient.End();
        // What still writes is done before the next start reads it.
        Traffic.Await(Server);
    }

    private void Launch(string? scene)
    {
        Chance.Seed(1);
        GameClient.Begin(_folder, Server.Address, _time, scene, Asks, TellsTheBeginning);
        Step();
        // The game has thrown its dice by now.
        SharedDice.Seed(1);
    }

    /// <summary>Waits a little: a player looks twice before finding that something is missing or covered.</summary>
    private void WaitAMoment(Func<bool> condition)
    {
        for (var left = 2 / Frame; left > 0 && !condition(); left--)
        {
            Step();
        }
    }

    /// <summary>Where the game has got to instead, for a failure that doesn't come twice.</summary>
    private static string Whereabouts()
    {
        var buttons = $"{Environment.NewLine}One can click: {string.Join(", ", Elements.Buttons())}";
        if (!Hub.Initialized)
        {
            return buttons;
        }

        var way = Hub.SectionManager.IsSectionChangeInProgress ? $" on the way to {Hub.SectionManager.Activation.NextSection}" : "";
        var words = Scenes.FindAll<Label>().Select(static label => label.Layout.Text).Where(static text => text != "").Take(40);
        return $"{Environment.NewLine}The game is in {Hub.SectionManager.CurrentSection}{way} and says: {string.Join(" | ", words)}{buttons}";
    }

    /// <summary>What often explains the rest: the server has no answer yet.</summary>
    private string Unanswered()
    {
        var asked = ServerLog.Where(static line => line.Contains("nobody answers", StringComparison.Ordinal)).Select(static line => line[(line.IndexOf(' ') + 1)..]).Distinct().ToList();
        return asked.Count == 0 ? "" : $"{Environment.NewLine}The server says: {string.Join(", ", asked)}.";
    }

    private void Note(LogKind kind, string text, Exception? exception)
    {
        _log.Enqueue(text);
        if (kind is LogKind.Error or LogKind.Exception or LogKind.Assert)
        {
            _errors.Enqueue(text);
        }
    }

    private void CheckErrors()
    {
        while (_errors.TryDequeue(out var error))
        {
            if (_tolerated.Exists(part => error.Contains(part, StringComparison.Ordinal)))
            {
                continue;
            }

            var known = _announced.FindIndex(part => error.Contains(part, StringComparison.Ordinal));
            Assert.True(known >= 0 || _anyErrors, $"The game reported an error: {error}{Unanswered()}");
            if (known >= 0)
            {
                _announced.RemoveAt(known);
            }
        }
    }
}
