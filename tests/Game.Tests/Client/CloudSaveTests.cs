using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Google.Protobuf;
using Orvex.LocalServer.Files;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Login;
using Vantro.Networking.Core;
using Vantro.Orvex.Bookmarks;
using Vantro.Orvex.NewFlags;
using Vantro.Orvex.PersistentPrefs;
using Vantro.OrvexPlatform.Services;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Orvex.Game.Tests.Client;

public sealed class CloudSaveTests : StartBench
{
    private const string Muted = "options/mute_music_setting";

    private static PersistentPrefsManager Prefs => PersistentPrefsManager.Instance;

    private static CloudSaveModule Cloud => Hub.App.SaveSystem.Cloud;

    [Fact]
    public void APreferenceFollowsThePlayerToADeviceWithoutIt()
    {
        Enter();
        Prefs.SetBool(Muted, true, true);
        Prefs.SetStringList("reported_players", ["a", "b"], true);
        PassSaveInterval();
        Assert.Equal(1, UploadsOfFiles());
        var player = Accounts.AccountInfo!.InstanceAccountId;

        Launch();
        SignIn();
        foreach (var key in new[] { Muted, "reported_players" })
        {
            Preferences.Delete($"{player}:{key}");
        }

        Assert.False(Prefs.GetBool(Muted, false, false));
        Load();
        Assert.True(Prefs.GetBool(Muted, false, false));
        Assert.Equal(["a", "b"], Prefs.GetStringList("reported_players", false));
    }

    [Fact]
    public void WhatAnotherDeviceHasSavedStays()
    {
        Enter();
        _ = (LifecycleManager.Instance, BookmarksManager.Instance, NewFlagsManager.Instance);
        Prefs.SetInt("ships/seen", 6, true);
        PassSaveInterval();
        SaveElsewhere(CloudSectionType.Bookmarks, Places("Ara"));
        Prefs.SetInt("ships/seen", 7, true);
        PassSaveInterval();
        Assert.Equal(["Ara"], SavedBookmarks());
        Assert.Equal(7, SavedInt("ships/seen"));

        // A place that is kept here comes to those that were kept there.
        SaveElsewhere(CloudSectionType.Bookmarks, Places("Ara", "Lyr"));
        var flags = new NewFlagsHandler("Elsewhere");
        flags.SetNew(NewFlagType.Missions, 5, true);
        SaveElsewhere(CloudSectionType.NewFlags, flags.ToByteArray());
        Loop.Focus(true);
        Step(frames: 20);
        Assert.True(NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out _));
        BookmarksManager.Instance.Context.Bookmarks.Add(Place("Vel"));
        BookmarksManager.Instance.SaveBookmarksToCloud(null, null);
        Step(frames: 20);
        Assert.Equal(["Ara", "Lyr", "Vel"], SavedBookmarks());
    }

    /// <summary>What is open at the edges of the screen is such a value, and managers write back the choices that they have read.</summary>
    [Fact]
    public void OfTwoDevicesTheLastChoiceCounts()
    {
        const string Open = "hud_open", Asks = "options/hard_currency_spend_confirmation", Seen = "ships/seen";
        Enter();
        foreach (var key in new[] { Open, Asks, Seen })
            Prefs.SetInt(key, 5, true);
        PassSaveInterval();

        // Both are running.
        SetElsewhere(6, Open, Asks);
        Prefs.SetInt(Seen, 7, true);
        PassSaveInterval();
        Assert.Equal([6, 6, 7], Values());

        // The game ends before it has saved its last change.
        Prefs.SetInt(Seen, 8, true);
        SetElsewhere(9, Open, Asks);
        Launch();
        SignIn();
        Preferences.Delete($"{Accounts.AccountInfo!.InstanceAccountId}:{Asks}");
        Prefs.SetInt(Asks, Prefs.GetInt(Asks, 0, true), true);
        Load();
        Assert.Equal([9, 9, 8], Values());

        // The next start knows all before it has the file, and what was saved is no change any more.
        PassSaveInterval();
        Assert.Equal(8, SavedInt(Seen));
        Launch();
        SignIn();
        Assert.Equal([9, 9, 8], Values());
        SetElsewhere(10, Seen);
        Load();
        Assert.Equal([9, 9, 10], Values());

        // Whoever chooses otherwise on another one, after the game has ended here, has chosen later.
        Prefs.SetInt(Seen, 11, true);
        Prefs.SetInt(Open, 11, true);
        SetElsewhere(12, Seen);
        Launch();
        SignIn();
        Load();
        Assert.Equal([11, 9, 12], Values());
        PassSaveInterval();
        Assert.Equal((11, 12), (SavedInt(Open), SavedInt(Seen)));

        static int[] Values() => [Prefs.GetInt(Open, 0, true), Prefs.GetInt(Asks, 0, true), Prefs.GetInt(Seen, 0, true)];
    }

    /// <summary>The game goes on without it, and doesn't know what it has.</summary>
    [Fact]
    public void WhatIsChosenWhileTheCloudIsOutOfReachStays()
    {
        const string Seen = "ships/seen";
        Enter();
        Prefs.SetInt(Seen, 5, true);
        PassSaveInterval();
        Launch();
        SignIn();
        Prefs.SetInt(Seen, 6, true);
        Launch();
        SignIn();
        Load();
        Assert.Equal(6, Prefs.GetInt(Seen, 0, false));
    }

    /// <summary>This one has heard of it, and ended before it saved again.</summary>
    [Fact]
    public void WhatWasChosenLaterOnAnotherDeviceStaysWhenThisOneHasSeenIt()
    {
        const string Seen = "ships/seen";
        Enter();
        _ = LifecycleManager.Instance;
        Prefs.SetInt(Seen, 5, true);
        PassSaveInterval();
        Prefs.SetInt(Seen, 6, true);
        SetElsewhere(9, Seen);
        Loop.Focus(true);
        Step(frames: 20);
        Launch();
        SignIn();
        Load();
        Assert.Equal(9, Prefs.GetInt(Seen, 0, false));
    }

    /// <summary>That version kept no list of what the cloud hadn't got yet. Another device may have saved since.</summary>
    [Theory, InlineData(false, 6), InlineData(true, 9)]
    public void WhatWasChosenJustBeforeAnOlderVersionEndedStays(bool isSavedElsewhere, int now)
    {
        const string Seen = "ships/seen";
        Enter();
        Prefs.SetInt(Seen, 5, true);
        PassSaveInterval();
        Prefs.SetInt(Seen, 6, true);
        if (isSavedElsewhere)
            SetElsewhere(9, Seen);
        Preferences.Delete($"{Accounts.AccountInfo!.InstanceAccountId}:unsaved_preferences");
        for (var session = isSavedElsewhere ? 0 : 1; session < 2; session++)
        {
            Launch();
            SignIn();
            Load();
        }

        Assert.Equal(now, Prefs.GetInt(Seen, 0, true));
        PassSaveInterval();
        Assert.Equal(now, SavedInt(Seen));
    }

    [Fact]
    public void WhatIsDeletedIsGoneAtTheNextStartAndOnOtherDevices()
    {
        const string Seen = "ships/seen";
        Enter();
        Prefs.SetInt(Seen, 7, true);
        PassSaveInterval();

        // The game ends before it has saved that.
        Prefs.DeleteKey(Seen);
        Launch();
        SignIn();
        Assert.Equal(3, Prefs.GetInt(Seen, 3, false));
        Load();
        Assert.Equal((3, false), (Prefs.GetInt(Seen, 3, false), Prefs.HasKey(Seen)));

        // The next time it happens on another one.
        Prefs.SetInt(Seen, 8, true);
        PassSaveInterval();
        var there = PersistentPrefsData.Parser.ParseFrom(Saved(CloudSectionType.PlayerPreferences));
        there.DeleteKey(Seen);
        SaveElsewhere(CloudSectionType.PlayerPreferences, there.ToByteArray());
        Launch();
        SignIn();
        Load();
        Assert.Equal(3, Prefs.GetInt(Seen, 3, false));
    }

    /// <summary>A window that never loses the focus doesn't ask what others have saved.</summary>
    [Fact]
    public void WhatTwoDevicesChangeInOneListIsPutTogether()
    {
        Enter();
        Keep("Ara");
        Keep("Lyr");
        SaveElsewhere(CloudSectionType.Bookmarks, Places("Ara", "Vel"));
        Keep("Mir");
        Assert.Equal(["Ara", "Mir", "Vel"], SavedBookmarks().Order());
        Assert.Equal(["Ara", "Mir", "Vel"], BookmarksManager.Instance.Context.Bookmarks.Select(static place => place.Name).Order());

        // Whoever doesn't see that a place is kept there keeps it here, too.
        SaveElsewhere(CloudSectionType.Bookmarks, Places("Ara", "Mir", "Vel", "Sol"));
        Keep("South of Sol", Place("Sol"));
        Assert.Equal(["Ara", "Mir", "South of Sol", "Vel"], SavedBookmarks().Order());

        void Keep(string name, Bookmark? place = null)
        {
            place ??= Place(name);
            place.Name = name;
            BookmarksManager.Instance.Context.Bookmarks.Add(place);
            BookmarksManager.Instance.SaveBookmarksToCloud(null, null);
            Step(frames: 20);
        }
    }

    /// <summary>The machine slept with the game open, and the line that it wakes with leads nowhere.</summary>
    [Fact]
    public async Task WhatAnotherDeviceHasSavedStaysWhenTheConnectionBreaksMeanwhile()
    {
        Enter();
        Prefs.SetInt("ships/seen", 5, true);
        Keep("Ara");
        PassSaveInterval();
        SetElsewhere(6, "ships/seen");
        SaveElsewhere(CloudSectionType.Bookmarks, Places("Ara", "Lyr"));
        await Control("answer /files 503");
        Prefs.SetInt("hints/seen", 1, true);
        Keep("Vel");
        PassSaveInterval();
        await Control("heal");

        var left = default(Bequest) with { CloudFile = Cloud.Kept };
        Launch();
        Hub.Bequest = left;
        SignIn();
        _ = BookmarksManager.Instance;
        Load();
        Assert.Equal((6, 1), (Prefs.GetInt("ships/seen", 0, false), Prefs.GetInt("hints/seen", 0, false)));
        Assert.Equal(["Ara", "Lyr", "Vel"], BookmarksManager.Instance.Context.Bookmarks.Select(static place => place.Name).Order());

        static void Keep(string name)
        {
            BookmarksManager.Instance.Context.Bookmarks.Add(Place(name));
            BookmarksManager.Instance.SaveBookmarksToCloud(null, null);
        }
    }

    /// <summary>The player comes back to the window before the server has what was saved last.</summary>
    [Fact]
    public async Task WhatIsStillBeingSavedIsNotTakenForGone()
    {
        Enter();
        _ = LifecycleManager.Instance;
        Keep("Ara");
        Step(frames: 20);
        await Control("delay /files 3");
        Keep("Lyr");
        Step(frames: 5);
        await Control("heal");
        Loop.Focus(true);
        Step(frames: 20);
        Step(seconds: 4);
        Step(frames: 20);
        Assert.Equal(["Ara", "Lyr"], BookmarksManager.Instance.Context.Bookmarks.Select(static place => place.Name));

        static void Keep(string name)
        {
            BookmarksManager.Instance.Context.Bookmarks.Add(Place(name));
            BookmarksManager.Instance.SaveBookmarksToCloud(null, null);
        }
    }

    /// <summary>Both have just learned of it.</summary>
    [Fact]
    public void WhatWasLookedAtOnOneDeviceStaysSoWhenAnotherSavesItAsNew()
    {
        Enter();
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 4, true);
        PassSaveInterval();
        MarkElsewhere(5, false);
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        PassSaveInterval();
        Assert.False(IsNew(SavedFlags(), 5));
        Assert.True(NewFlagType.Missions.IsSeen(5));
    }

    /// <summary>The ladders have a badge as long as it is there.</summary>
    [Fact]
    public void ASignThatIsTakenAwayElsewhereStaysAwayWhenThereIsAnotherHere()
    {
        Enter();
        NewFlagType.ChallengeFailed.SetNew(4);
        PassSaveInterval();
        var flags = SavedFlags();
        flags.Categories[(int)NewFlagType.ChallengeFailed].ItemFlags.Remove(4);
        SaveElsewhere(CloudSectionType.NewFlags, flags.ToByteArray());
        NewFlagType.Missions.SetNew(5);
        PassSaveInterval();
        Assert.False(NewFlagType.ChallengeFailed.IsKnown(4));
    }

    /// <param name="isNew">There; here it was the other way round.</param>
    /// <param name="comesBack">The player is here again before this device has saved its last sign.</param>
    [Theory, InlineData(false, false), InlineData(false, true), InlineData(true, false), InlineData(true, true)]
    public void ASignThatChangesElsewhereStaysSoWhenThereIsAnotherHere(bool isNew, bool comesBack)
    {
        Enter();
        _ = LifecycleManager.Instance;
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        if (isNew)
            NewFlagsManager.Instance.ClearNew(NewFlagType.Missions, 5, true);
        PassSaveInterval();
        ChangeOnBoth(6, comesBack);

        // And back again.
        isNew = !isNew;
        ChangeOnBoth(7, true);

        void ChangeOnBoth(long other, bool looks)
        {
            MarkElsewhere(5, isNew);
            NewFlagsManager.Instance.SetNew(NewFlagType.Missions, other, true);
            Loop.Focus(looks);
            Step(frames: 20);
            PassSaveInterval();
            Assert.Equal((isNew, true), (IsNew(SavedFlags(), 5), IsNew(SavedFlags(), other)));
            Assert.Equal(isNew, NewFlagType.Missions.IsNew(5));
        }
    }

    /// <summary>The game had ended before it could save its last signs.</summary>
    [Fact]
    public void WhatWasLookedAtElsewhereStaysSoAtTheNextStart()
    {
        Enter();
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 4, true);
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        NewFlagsManager.Instance.ClearNew(NewFlagType.Missions, 4, true);
        PassSaveInterval();
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 4, true);
        Launch();
        SignIn();
        MarkElsewhere(5, false);
        Load();
        Assert.Equal((true, false), (NewFlagType.Missions.IsNew(4), NewFlagType.Missions.IsNew(5)));
    }

    [Fact]
    public async Task AnUnreachableStoreIsReplacedByTheCopyAndNothingIsLost()
    {
        Enter();
        Prefs.SetInt("ships/seen", 7, true);
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        PassSaveInterval();
        var player = Accounts.AccountInfo!.InstanceAccountId;

        Launch();
        SignIn();
        Preferences.Delete($"{player}:ships/seen");
        SetElsewhere(1, "hints/seen");
        await Control("answer /files/ 503");
        Load();
        Assert.Equal(DataStatus.Error, Cloud.GetFileStatus(CloudFileType.Startup));
        Assert.Equal((7, 0), (Prefs.GetInt("ships/seen", 0, false), Prefs.GetInt("hints/seen", 0, true)));

        await Control("heal");
        Prefs.SetInt("ships/lost", 1, true);
        NewFlagsManager.Instance.ClearNew(NewFlagType.Missions, 5, false);
        PassSaveInterval();
        PassSaveInterval();
        Assert.Equal((true, false), (NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out var isNew), isNew));
        Assert.Equal(7, SavedInt("ships/seen"));
        Assert.Equal(1, SavedInt("ships/lost"));
        Assert.Equal(1, SavedInt("hints/seen"));
    }

    /// <summary>The store is out of reach for a while, or the machine sleeps.</summary>
    [Fact]
    public async Task WhatWasOnlyReadHereIsNoChange()
    {
        Enter();
        Prefs.SetInt("ships/seen", 7, true);
        PassSaveInterval();
        await Control("answer /files 503");
        Assert.Equal(0, Prefs.GetInt("hints/seen", 0, true));
        Prefs.SetInt("ships/lost", 1, true);
        PassSaveInterval();
        await Control("heal");
        SetElsewhere(1, "hints/seen");
        PassSaveInterval();
        Assert.Equal((1, 1), (SavedInt("hints/seen"), SavedInt("ships/lost")));
        Assert.Equal(1, Prefs.GetInt("hints/seen", 0, true));
    }

    [Fact]
    public async Task LinksThatHaveRunOutAreRenewedOnTheWay()
    {
        Enter();
        await Control("clock 7200");
        var outcome = new List<string>();
        Cloud.Save(CloudFileType.Startup, CloudSectionType.Bookmarks, [1, 2, 3],
            new CallbackContainer<int>(_ => outcome.Add("saved"), error => outcome.Add($"{error}")), MergeFileStrategy.NoSaveBeforeLoad);
        StepUntil(() => outcome.Count > 0, "the save");
        Assert.Equal(["saved"], outcome);
    }

    [Fact]
    public void TheNextPlayerBeginsWithoutTheValuesOfTheOneBefore()
    {
        Enter();
        Prefs.SetInt("ships/seen", 7, true);
        BookmarksManager.Instance.Context.Bookmarks.Add(new Bookmark());
        Preferences.DeleteAll();
        Launch();
        SignIn();
        Assert.Equal(0, Prefs.GetInt("ships/seen", 0, false));
        Assert.Empty(BookmarksManager.Instance.Context.Bookmarks);

        Load();
        PassSaveInterval();
        Assert.Equal(0, Prefs.GetInt("ships/seen", 0, false));
        Assert.Equal(0, SavedInt("ships/seen"));
    }

    /// <summary>Whoever sets a flag doesn't save it, and one failed save costs nothing.</summary>
    [Fact]
    public async Task NewFlagsSaveThemselvesAndStayWithTheirPlayer()
    {
        // What an older version of the game has left on the device.
        Launch();
        var old = new NewFlagsHandler("NewFlagsCache");
        old.SetNew(NewFlagType.Missions, 5, true);
        old.ReserialiseCacheIndex();

        Launch();
        SignIn();
        Load();

        await Control("answer /files 503");
        NewFlagsManager.Instance.ClearNew(NewFlagType.Missions, 5, false);
        Prefs.SetInt("ships/seen", 7, true);
        PassSaveInterval();
        Assert.True(new NewFlagsHandler("NewFlagsCache").HasAny);
        await Control("heal");
        PassSaveInterval();
        StepUntil(static () => !new NewFlagsHandler("NewFlagsCache").HasAny, "the old flags to leave the device", seconds: 1);

        Launch();
        SignIn();
        Load();
        Assert.Equal((true, false), (NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out var isNew), isNew));
        Assert.True(NewFlagsManager.Instance.ShowBreadcrumb(NewFlagType.Missions, 5, out var trail) && trail);

        // Seen at the last moment before the game ends.
        Step(seconds: 1, frames: 5);
        NewFlagsManager.Instance.ClearBreadcrumb(NewFlagType.Missions, 5);
        Launch();
        SignIn();
        Load();
        Assert.True(NewFlagsManager.Instance.ShowBreadcrumb(NewFlagType.Missions, 5, out trail) && !trail);
        PassSaveInterval();

        // The game ends while they are being saved.
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 6, true);
        Step(seconds: 31);
        Launch();
        SignIn();
        Load();
        Assert.True(NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 6, out _));

        Preferences.DeleteAll();
        Launch();
        SignIn();
        Load();
        Assert.False(NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out _));
    }

    [Fact]
    public void UnsavedFlagsWaitForTheirPlayer()
    {
        Enter();
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        Launch();
        SignIn();
        Load();
        var first = new AccountInfo(Accounts.AccountInfo!);

        ContinueAs(null);
        Assert.False(NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out _));
        ContinueAs(first);
        Assert.Equal(first.InstanceAccountId, Accounts.AccountInfo!.InstanceAccountId);
        Assert.True(NewFlagsManager.Instance.IsKnown(NewFlagType.Missions, 5, out _));
    }

    [Fact]
    public async Task ASecondLoginWithoutTheStoreLeavesTheServersFileAlone()
    {
        Enter();
        Prefs.SetInt("ships/seen", 7, true);
        PassSaveInterval();
        await Control("answer /files/ 503");
        Launch();
        SignIn();
        Load();
        Load();
        Assert.Equal(DataStatus.Error, Cloud.GetFileStatus(CloudFileType.Startup));
    }

    [Fact]
    public void APlaceIsKeptJustBeforeTheGameEnds()
    {
        Enter();
        BookmarksManager.Instance.Context.Bookmarks.Add(new Bookmark { Name = "Ara" });
        BookmarksManager.Instance.SaveBookmarksToCloud(null, null);
        Step();
        Launch();
        SignIn();
        Load();
        Assert.Equal(["Ara"], SavedBookmarks());
    }

    /// <summary>The server would take the second for that of another device, and whoever ends the game then would lose it.</summary>
    [Fact]
    public void WhatIsSavedAtTheSameTimeIsNotRefused()
    {
        Enter();
        Prefs.SetInt("ships/seen", 7, true);
        PassSaveInterval();
        Prefs.SetInt("ships/seen", 8, true);
        NewFlagsManager.Instance.SetNew(NewFlagType.Missions, 5, true);
        PassSaveInterval();
        Assert.Equal(8, SavedInt("ships/seen"));
        Assert.DoesNotContain("POST /files 412", Log, StringComparison.Ordinal);
    }

    [Fact]
    public void LookingForASectionLeavesNone()
    {
        Enter();
        var found = new List<int>();
        Cloud.Load(CloudFileType.Startup, CloudSectionType.Bookmarks, new CallbackContainer<byte[]>(bytes => found.Add(bytes.Length), null));
        Cloud.GetFileAndSectionStatus(CloudFileType.Startup, CloudSectionType.Bookmarks, out _, out _, out var isThere, out _, out _);
        Assert.Equal([0], found);
        Assert.False(isThere);
    }

    private void Enter()
    {
        Launch();
        SignIn();
        Load();
        Assert.True(Prefs.IsLoaded);
    }

    /// <param name="player">Null for somebody new.</param>
    private void ContinueAs(AccountInfo? player)
    {
        var stored = new Version3Account(Accounts.LoginAdapter.UserPrefsAdapter, Accounts.LoginAdapter.LoggerAdapter);
        Assert.True(player == null ? stored.TryClear() : stored.TrySave(player));
        Launch();
        SignIn();
        Load();
    }

    /// <summary>As the login does.</summary>
    private void Load()
    {
        _ = Prefs;
        var outcome = new List<string>();
        Cloud.Load(CloudFileType.Startup, new CallbackContainer<int>(_ => outcome.Add("loaded"), error => outcome.Add($"{error}")), MergeFileStrategy.SectionTimestamp);
        StepUntil(() => outcome.Count > 0, "the cloud file");
        Assert.Equal(["loaded"], outcome);
        Step(frames: 2);
    }

    private void PassSaveInterval()
    {
        Step(seconds: 31);
        Step(frames: 20);
    }

    private int UploadsOfFiles() => Log.Split('\n').Count(line => line.Contains("POST /files "));

    /// <summary>What the server has.</summary>
    private int SavedInt(string key) => PersistentPrefsData.Parser.ParseFrom(Saved(CloudSectionType.PlayerPreferences)).GetInt(key, 0, false);

    private IEnumerable<string> SavedBookmarks() => BookmarksSaveData.Parser.ParseFrom(Saved(CloudSectionType.Bookmarks)).Bookmarks.Select(static bookmark => bookmark.Name);

    private ByteString Saved(CloudSectionType type) => SavedFile().TryGetCloudSection(type, out var section) ? section.Group : ByteString.Empty;

    private NewFlagDataCache SavedFlags() => NewFlagDataCache.Parser.ParseFrom(Saved(CloudSectionType.NewFlags));

    private static bool IsNew(NewFlagDataCache flags, long mission) => flags.Categories[(int)NewFlagType.Missions].ItemFlags[mission] != 0;

    private CloudBlob SavedFile()
    {
        CloudBlob? found = null;
        Service<CloudStorageService>().Load("startup", new CallbackContainer<StreamResponseData>(reply => found = CloudBlob.Parser.ParseFrom(reply.DataStream), null), false);
        StepUntil(() => found != null, "the file");
        return found!;
    }

    private static byte[] Places(params string[] names) => new BookmarksSaveData { Bookmarks = { names.Select(Place) } }.ToByteArray();

    private static Bookmark Place(string star) => new() { Name = star, SystemID = star[0] };

    /// <summary>What the same player does on another device.</summary>
    private void SaveElsewhere(CloudSectionType type, byte[] data)
    {
        var file = SavedFile();
        if (!file.TryGetCloudSection(type, out var section))
        {
            file.Sections.Add(section = CloudSection.CreateDefault(type, null));
        }

        section.Write(data);
        Host.Get<CloudFiles>().Write(Accounts.AccountInfo!.InstanceAccountId, "startup", file.ToByteArray());
    }

    private void SetElsewhere(int value, params string[] keys)
    {
        var there = PersistentPrefsData.Parser.ParseFrom(Saved(CloudSectionType.PlayerPreferences));
        Array.ForEach(keys, key => there.SetInt(key, value, true));
        SaveElsewhere(CloudSectionType.PlayerPreferences, there.ToByteArray());
    }

    /// <summary>The same player looks at a mission on another device, or there is something new about it.</summary>
    private void MarkElsewhere(long mission, bool isNew)
    {
        var flags = SavedFlags();
        flags.Categories[(int)NewFlagType.Missions].ItemFlags[mission] = isNew ? (int)(NewFlagItemFlags.ShowNewFlag | NewFlagItemFlags.ShowBreadcrumb) : 0;
        SaveElsewhere(CloudSectionType.NewFlags, flags.ToByteArray());
    }
}
