/*
 * Runs the whole client on a PlayBench and spoils what it keeps on disk: bytes are garbled, files
 * swapped for folders and folders for files, bundles falsified, the server's database filled to
 * the brim. The usual course is to arrive at home, remember the commander's name, do the damage in
 * the callback of Restart, arrive again and compare. Reaching home is therefore half of the proof,
 * and the unchanged name and settings are the other half. Where a fault is taken away again, the
 * tests also check that the client recovers without the player losing anything.
 */
using System;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Microsoft.Data.Sqlite;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer.Storage;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Ui;
using Vantro.Networking.Core;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.PlayerAvatars;
using Vantro.OrvexServer.Services;
using Xunit;

namespace Orvex.Game.Tests.Client;

/// <summary>What a failing disk or server makes of the client's files, and a player who only wants to play.</summary>
[Collection("one client")]
public sealed class KeptFileTests : IDisposable
{
    /// <summary>
    /// Written as true and read back with false as the fallback, so a lost setting shows up as
    /// false and can't pass for a kept one.
    /// </summary>
    private const string Muted = "options/mute_music_setting";

    /// <summary>One kind after the other is damaged, so each also has to be whole again after its turn.</summary>
    private static readonly string[] Kinds =
    [
        @"preferences\.json$", @"preferences\.json\.copy$", @"device\.key$", @"device\.key\.copy$", @"RequestCache/index\.bin$",
        @"RequestCache/-?\d+\.bin$", @"LocaleDB/.*\.bin$", @"LocaleDB/.*\.bak$", "cache/bundles/", @"\.batch",
    ];

    /// <summary>
    /// xUnit builds a new instance for each test and each row of a theory, so no run inherits the
    /// files of another. The shared collection name keeps these classes from running side by side.
    /// </summary>
    private readonly PlayBench _bench = new("MasterScene");

    public void Dispose() => _bench.Dispose();

    [Fact]
    public void NoDamagedFileKeepsThePlayerOutOrCostsAnything()
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        PersistentPrefsManager.Instance.SetBool(Muted, true, true);
        Preferences.SetText("of this device", "kept");
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        NewFlagsManager.Instance.ReserialiseCacheIndex();
        // The picture has to be there before the first damage: Damage fails when a kind matches no
        // file, and the bundles must have been fetched to have one.
        _bench.StepUntil(PictureIsInSight);
        // Long enough for the cloud to have the flags, which a device with damaged preferences can't vouch for.
        _bench.Pass(5);

        _bench.ExpectAnyErrors();
        foreach (var kind in Kinds)
        {
            // The loop keeps one bench and goes on with the files the last round left behind. A
            // file that wasn't restored after its turn would meet the damage to its twin in a
            // later round, for example preferences.json first and preferences.json.copy next.
            _bench.Restart("MasterScene", folder => Damage(folder, kind));
            _bench.ArriveAtHome();
            var kept = (_bench.TextOf("sign/commander"), Preferences.GetText("of this device"), PersistentPrefsManager.Instance.GetBool(Muted, false, false),
                NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out _));
            // The kind stands on both sides and can't make them differ; it is there so that a
            // failure names the pattern that was damaged.
            Assert.Equal((kind, (player, "kept", true, true)), (kind, kept));
            _bench.StepUntil(PictureIsInSight);
        }
    }

    [Fact]
    public void WhatAPlayerHasChosenOutlivesAGameThatIsKilled()
    {
        _bench.ArriveAtHome();
        PersistentPrefsManager.Instance.SetBool(Muted, true, true);
        // The time a setting has to reach the disk before the game is killed. Shortening it asks
        // for a faster save, and leaving it out asks for one at once.
        _bench.Pass(1.5f);
        _bench.Kill("MasterScene");
        _bench.ArriveAtHome();
        Assert.True(PersistentPrefsManager.Instance.GetBool(Muted, false, false));
    }

    [Fact]
    public void WhatADiskWithoutRoomHasRefusedIsWrittenAsSoonAsItTakesIt()
    {
        _bench.ArriveAtHome();
        _bench.Expect("The preferences can't be saved");
        // No file can be opened for writing where a folder of the same name stands, so saving the
        // preferences fails for as long as this one is there.
        var inTheWay = Directory.CreateDirectory(Path.Combine(AppInfo.DataFolder, "preferences.json.new"));
        Preferences.SetText("of this device", "kept");
        _bench.Pass(1.5f);
        // Delete without an argument removes an empty folder and throws on a full one. Nothing is
        // set after this, so the next pass shows that the client tries the refused save again by
        // itself.
        inTheWay.Delete();
        _bench.Pass(1.5f);
        // Reads the file and not Preferences, which could answer from memory though nothing had
        // been written.
        Assert.Contains("kept", File.ReadAllText(Path.Combine(AppInfo.DataFolder, "preferences.json")));
    }

    /// <summary>Somebody signs out or chooses another language on a full disk.</summary>
    [Fact]
    public void WhatADiskWithoutRoomHasRefusedIsThereInTheNextSessionToo()
    {
        _bench.ArriveAtHome();
        _bench.Tolerate("The preferences can't be saved");
        _bench.Tolerate("Failed to save account details");
        var inTheWay = Directory.CreateDirectory(Path.Combine(AppInfo.DataFolder, "preferences.json.new"));
        Preferences.SetText("of this device", "kept");
        Hub.App.Reload();
        // Arriving at home right after Reload could be satisfied by the home of the old session,
        // so the new session has to be counted first.
        _bench.StepUntil(static () => Hub.App.SessionCount == 1);
        _bench.ArriveAtHome();
        // The folder is still in the way here, so the value has to come through the reload without
        // a finished save. The lines below then check that it reaches the file once there is room.
        Assert.Equal("kept", Preferences.GetText("of this device"));

        inTheWay.Delete();
        _bench.Pass(1.5f);
        Assert.Contains("kept", File.ReadAllText(Path.Combine(AppInfo.DataFolder, "preferences.json")));
    }

    [Fact]
    public void OneChangedLetterMakesNobodySomebodyElse()
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        _bench.Tolerate("is damaged and was put aside");
        _bench.Restart("MasterScene", folder =>
        {
            var file = Path.Combine(folder, "client", "preferences.json");
            // Group 1 takes the key and the first character of the name, group 2 the second
            // character, which becomes "a", or "b" if it was "a" already: "moss" turns into "mass"
            // and "lark" into "lbrk". The file stays readable JSON of the same length, so parsing
            // it doesn't reveal the change.
            File.WriteAllText(file, Regex.Replace(File.ReadAllText(file), "(adhoc_username\":\".)(.)", match => match.Groups[1].Value + (match.Groups[2].Value == "a" ? "b" : "a")));
        });
        _bench.ArriveAtHome();
        Assert.Equal(player, _bench.TextOf("sign/commander"));
    }

    /// <summary>As with a file that belongs to somebody else: its twin serves, and new values are kept.</summary>
    [Fact]
    public void AFolderInThePlaceOfAFileIsPutAside()
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        _bench.Tolerate("is damaged and was put aside");
        string[] files = ["preferences.json", "device.key"];
        _bench.Restart("MasterScene", folder => Array.ForEach(files, file =>
        {
            // The file has to go first, since CreateDirectory throws where a file of that name
            // exists.
            File.Delete(Path.Combine(folder, "client", file));
            Directory.CreateDirectory(Path.Combine(folder, "client", file));
        }));
        _bench.ArriveAtHome();
        Assert.Equal(player, _bench.TextOf("sign/commander"));
        // File.Exists is false for a folder, so this holds once a real file stands where the
        // folder was put.
        Assert.All(files, static file => Assert.True(File.Exists(Path.Combine(AppInfo.DataFolder, file))));
    }

    /// <summary>A file in the place of a folder refuses all that is written there, as a foreign owner does.</summary>
    [Fact]
    public void NoFolderThatTakesNothingKeepsThePlayerOut()
    {
        _bench.ArriveAtHome();
        var player = _bench.TextOf("sign/commander");
        _bench.ExpectAnyErrors();
        _bench.Restart("MasterScene", static folder =>
        {
            // GetDirectories returns a finished array, so folders can be deleted inside the loop
            // without disturbing the search.
            foreach (var cache in Directory.GetDirectories(folder, "*RequestCache", SearchOption.AllDirectories))
            {
                Directory.Delete(cache, recursive: true);
                File.WriteAllText(cache, "");
            }

            // Its twin can't take its place on the disk, but serves all the same.
            File.WriteAllText(Path.Combine(folder, "client", "preferences.json"), "{");
            Directory.CreateDirectory(Path.Combine(folder, "client", "preferences.json.new"));
        });
        _bench.ArriveAtHome();
        Assert.Equal(player, _bench.TextOf("sign/commander"));
    }

    [Theory]
    [InlineData("garble")]
    [InlineData("halve")]
    public void AWrongBundleIsRefusedAndTheGameGoesOnWithoutIt(string fault)
    {
        _bench.Tolerate("Error downloading bundle");
        _bench.Tolerate("The asset bundle pictures");
        _bench.Control(fault + " Windows/pictures");
        _bench.ArriveAtHome();
        // Leaves time for repeated downloads, so that the count below is taken after the client
        // has stopped asking and not in the middle of its attempts.
        _bench.Pass(10);
        Assert.False(PictureIsInSight());
        // The exact number pins how often the bundle is asked for while it is wrong. Whoever
        // changes the client's retries has to change it here too.
        Assert.Equal(4, _bench.Requests.Count(request => request.Contains("Windows/pictures")));

        _bench.Control("heal");
        // The same files are used again after the server is healed. Had the wrong bundle been kept
        // as a good one, the picture would still be missing.
        _bench.Restart("MasterScene");
        _bench.ArriveAtHome();
        _bench.StepUntil(PictureIsInSight);
    }

    [Fact]
    public void AFullDiskIsSaidAndWithRoomAgainTheWayGoesOn()
    {
        // A file in the folder's place refuses every download, as a full disk does.
        var bundles = Path.Combine(AppInfo.CacheFolder, "bundles");
        _bench.ExpectAnyErrors();
        _bench.Restart("MasterScene", _ =>
        {
            Directory.CreateDirectory(AppInfo.CacheFolder);
            // No test step has arrived at home yet, so there is no bundles folder in the way;
            // WriteAllText would throw on one.
            File.WriteAllText(bundles, "");
        });
        _bench.StepUntil(() => _bench.Shows("errorPopup/window"), 120);
        Assert.Equal("Your disk is full or protected. Make some room and try again.", _bench.TextOf("window/text"));

        // Room is made before the answer is clicked, because the click sets the client going again
        // and the next download must find the path free.
        File.Delete(bundles);
        _bench.Click("answers/primary");
        _bench.ArriveAtHome();
    }

    [Fact]
    public void WhoseDiskFillsUpWhileHePlaysReadsThatAndGoesOnWhenThereIsRoom()
    {
        _bench.ArriveAtHome();
        _bench.ExpectAnyErrors();
        var store = _bench.Server.Get<Database>();
        store.Run($"create table ballast (weight blob)");
        // SQLite doesn't go below the present size of the file: a limit of 1 becomes the current
        // number of pages, and the database can't grow any more.
        store.Run($"pragma max_page_count = 1");
        // Pages that are already free still take rows, so the sizes shrink: when 100,000 bytes no
        // longer fit, 3,000 may, and then 100 fill what is left over. Stopping after the large
        // rows would leave room for small writes of the server.
        foreach (var size in new[] { 100_000, 3000, 100 })
        {
            while (TryStore(size))
            {
            }
        }

        // Longer than it takes to believe that the line is cut. What the game itself asks for at home may have met the full disk.
        const string Full = "Your disk is full or protected. Make some room and try again.";
        _bench.Pass(40);
        // Whether a dialogue is open by now depends on what the game has asked for meanwhile. If
        // one is, it has to give the true reason and not a lost connection.
        Assert.True(!_bench.Shows("box/answers") || _bench.Texts.Contains(Full));
        // 507 is the HTTP status for insufficient storage, so the refusal has to reach the caller
        // of BuildShip with its own code.
        Assert.Equal(507, Build()?.Code);
        _bench.StepUntil(() => _bench.Texts.Contains(Full), 10);

        store.Run($"pragma max_page_count = 1000000");
        _bench.Pass(1);
        // Several refused requests may each have left a message, so up to three are answered. If a
        // dialogue still stands after that, the assertion below fails instead of the loop running
        // on for ever.
        for (var told = 0; told < 3 && _bench.Shows("box/answers"); told++)
        {
            _bench.Click("box/answers/blue");
            _bench.Pass(1);
        }

        Assert.False(_bench.Shows("box/answers"));
        Assert.Null(Build());

        // True when one row went in, false when SQLite refused it, which ends the while loop for
        // that size.
        bool TryStore(int size)
        {
            try
            {
                return store.Run($"insert into ballast values (zeroblob({size}))") == 1;
            }
            catch (SqliteException)
            {
                return false;
            }
        }

        GSError? Build()
        {
            // Turns the two callbacks into a return value: the bench is stepped until either has
            // set isDone, and null then means that the ship was accepted.
            var (isDone, error) = (false, (GSError?)null);
            OrvexApp.Service<FleetService>().BuildShip(1, [], new CallbackContainer<int>(_ => isDone = true, refusal => (isDone, error) = (true, refusal)), false);
            _bench.StepUntil(() => isDone, 60);
            return error;
        }
    }

    /// <summary>Whether the picture of the first fleet is in sight.</summary>
    private static bool PictureIsInSight() =>
        Scenes.FindAll<RawImage>().Any(static image => image is { Texture: not null, SceneObject.Name: "picture" } && image.GetComponentInParent<FrameAndAvatarWidget>() == null);

    /// <summary>
    /// Overwrites the last two thirds of the matching files and keeps their length: of 300 bytes
    /// the first 100 stay. With one or two bytes the start is 0 and the whole file changes; an
    /// empty one stays empty. The fixed seed gives the same bytes in each run.
    /// </summary>
    private static void Damage(string folder, string kind)
    {
        // The server's files are left out, since its data is what the player is compared with. The
        // patterns end in $ where a twin exists, so preferences.json is hit without
        // preferences.json.copy.
        var files = Directory.GetFiles(folder, "*", SearchOption.AllDirectories).Where(file => !file.Contains("/server/") && Regex.IsMatch(file, kind)).ToList();
        // A pattern that matches nothing would let a round pass without any damage done.
        Assert.True(files.Count > 0, $"There is no {kind}.");
        foreach (var file in files)
        {
            var content = File.ReadAllBytes(file);
            new Random(1).NextBytes(content.AsSpan(content.Length / 3));
            File.WriteAllBytes(file, content);
        }
    }
}
