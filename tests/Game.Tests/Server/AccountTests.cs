using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Text;
using System.Text.Json.Nodes;
using System.Threading;
using System.Threading.Tasks;
using Google.Protobuf;
using Microsoft.Data.Sqlite;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Http;
using Orvex.LocalServer.Schedule;
using Orvex.LocalServer.Storage;
using Xunit;

namespace Orvex.Game.Tests.Server;

public sealed class AccountTests : ServerBench
{
    [Fact]
    public async Task TheDeviceFindsItsAccountAgain()
    {
        var unknown = await Post("/accounts/v1/accounts/login/android", new() { ["ad_hoc_username"] = "nobody", ["ad_hoc_password"] = "x" });
        Assert.Equal(12, (int)unknown["code"]!);
        Assert.NotNull(unknown["err"]);

        var first = await NewAccount();
        Restart();
        var again = await Post("/accounts/v1/accounts/login/android", new()
        {
            ["ad_hoc_username"] = (string)first["ad_hoc_username"]!,
            ["ad_hoc_password"] = (string)first["ad_hoc_password"]!,
        });

        Assert.Equal((string)first["instance_account"]!["account_id"]!, (string)again["instance_account"]!["account_id"]!);
        Assert.Equal((string)first["ad_hoc_password"]!, (string)again["ad_hoc_password"]!);
        Assert.NotEqual((string)first["session_id"]!, (string)again["session_id"]!);
    }

    [Fact]
    public async Task ARepeatedRequestGetsTheFirstReply()
    {
        var transaction = Guid.NewGuid().ToString();
        var first = await NewAccount(transaction);
        Restart();
        var second = await NewAccount(transaction);

        Assert.Equal(first.ToJsonString(), second.ToJsonString());
        Assert.NotEqual(first.ToJsonString(), (await NewAccount()).ToJsonString());
    }

    [Fact]
    public async Task ALoginIsAnsweredTheSameAgainEvenWhenItsPasswordIsGone()
    {
        var account = await NewAccountWithPassword();
        var transaction = Guid.NewGuid().ToString();
        var first = await Login("correct horse", transaction);
        await Post($"/accounts/v1/accounts/{account["instance_account"]!["master_id"]}/auth/login/jörg.lark@players.example/delete", session: (string)account["session_id"]!);

        Assert.NotNull(first["session_id"]);
        Assert.Equal(first.ToJsonString(), (await Login("correct horse", transaction)).ToJsonString());
        Assert.Equal(12, (int)(await Login("correct horse"))["code"]!);
    }

    /// <summary>An id may be read over somebody's shoulder, or in a log.</summary>
    [Fact]
    public async Task WhoOnlyKnowsTheIdOfARequestGetsNothingOfItsReply()
    {
        var account = await NewAccountWithPassword();
        var transaction = Guid.NewGuid().ToString();
        Assert.NotNull((await Login("correct horse", transaction))["session_id"]);
        Assert.Equal(11, (int)(await Login("wrong horse", transaction))["code"]!);

        var path = $"/accounts/v1/accounts/{account["instance_account"]!["master_id"]}/instance_accounts/{account["instance_account"]!["account_id"]}";
        Assert.Equal(200, await Rename("Ann", (string)account["session_id"]!));
        Assert.Equal(102, await Rename("Ann", ""));
        Assert.Equal(102, await Rename("Ann", "made up"));
        // Nor is an order taken for another one.
        Assert.Equal(200, await Rename("Bea", (string)account["session_id"]!));
        Assert.Equal("Bea", Host.Get<Database>().InTransaction(() => Host.Get<AccountBook>().Find((string)account["instance_account"]!["account_id"]!)!.Name));

        async Task<int> Rename(string name, string session) => (int)(await Post(path, new() { ["session_id"] = session, ["name"] = name }, transaction: transaction))["code"]!;
    }

    /// <summary>A game whose first start broke off keeps the id for the next one.</summary>
    [Fact]
    public async Task ANewcomerWhoseReplyWasLostFindsHisAccountAlsoInAnotherLanguage()
    {
        var transaction = Guid.NewGuid().ToString();
        var first = await NewAccount(transaction);
        var second = await Post("/accounts/v1/accounts/create_account/android", new() { ["language"] = "de" }, transaction: transaction);

        Assert.Equal((string)first["session_id"]!, (string)second["session_id"]!);
    }

    [Fact]
    public async Task GuessesHoldUpWhoSignsInByPasswordAndNoDevice()
    {
        var account = await NewAccountWithPassword();
        for (var i = 0; i < 5; i++)
        {
            Assert.Equal(11, (int)(await Login("wrong horse"))["code"]!);
            Assert.Equal(11, (int)(await LoginOfDevice("a guess"))["code"]!);
        }

        var refused = await Login("correct horse");
        Assert.Equal((20, "Too many wrong passwords. Try again in 0:10."), ((int)refused["code"]!, (string)refused["msg"]!));
        Assert.NotNull((await LoginOfDevice((string)account["ad_hoc_password"]!))["session_id"]);

        Task<JsonObject> LoginOfDevice(string password) =>
            Post("/accounts/v1/accounts/login/android", new() { ["ad_hoc_username"] = (string)account["ad_hoc_username"]!, ["ad_hoc_password"] = password });
    }

    [Fact]
    public async Task NobodyWaitsForThePasswordsOfOthers()
    {
        await NewAccountWithPassword();
        var turns = Host.Get<Passwords>().Turns;
        var end = new TaskCompletionSource<bool>();
        var others = new[] { turns.Run("a", () => end.Task, default), turns.Run("b", () => end.Task, default) };
        var logins = Enumerable.Range(0, 32).Select(_ => Login("wrong horse")).ToList();
        Assert.NotNull((await NewAccount())["session_id"]);
        Assert.DoesNotContain(logins, login => login.IsCompleted);

        end.SetResult(true);
        await Task.WhenAll(others);
        // Those that came too early weren't compared.
        Assert.Equal(5, (await Task.WhenAll(logins)).Count(reply => (int)reply["code"]! == 11));
    }

    [Fact]
    public async Task ASecondServerLeavesTheFirstAlone()
    {
        var refusal = Assert.Throws<IOException>(() => LocalServerHost.Start(new LocalServerOptions { DataFolder = DataFolder }));

        Assert.Contains(DataFolder, refusal.Message);
        Assert.Equal(Host.Address, ServerAddress.Read(DataFolder));
        Assert.NotNull((await NewAccount())["session_id"]);
    }

    [Fact]
    public void ADamagedStoreIsNamedAndLeftAsItIs()
    {
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder, "damaged")).FullName;
        var store = Path.Combine(folder, "server.db");
        var noise = new string('?', 5000);
        File.WriteAllText(store, noise);

        Assert.Contains(store, Assert.Throws<IOException>(() => LocalServerHost.Start(new LocalServerOptions { DataFolder = folder })).Message);
        Assert.Equal(noise, File.ReadAllText(store));
    }

    [Theory]
    [InlineData(0, 100)]
    [InlineData(20_000, 4_000)]
    public async Task ADamagedStoreGoesOnFromItsNewestWholeCopy(int from, int length)
    {
        var account = await NewAccount();
        Host.Get<Database>().KeepCopy();
        Host.Get<Database>().KeepCopy();
        Restart(() =>
        {
            Damage(Store, from, length);
            Damage(Store + ".copy", from, length);
        });

        Assert.Contains("continues from its last copy", Host.News);
        await AssertIsKnown(account);
        Restart();
        Assert.Null(Host.News);
    }

    /// <summary>By its indexes the server finds a player, and not every check looks into them.</summary>
    [Fact]
    public async Task AWrongLetterInAnIndexSendsTheStoreBackToItsCopy()
    {
        var account = await NewAccount();
        Host.Get<Database>().KeepCopy();
        Restart(() => Misspell(Store, IdOf(account), "player"));
        Assert.Contains("continues from its last copy", Host.News);
        await AssertIsKnown(account);
    }

    /// <summary>Earlier versions hadn't seen it, and copied it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task WhereTheCopiesHaveTheSameWrongLetterTheStoreIsMended(bool isThere)
    {
        var account = await NewAccount();
        Restart(() =>
        {
            Misspell(Store, IdOf(account), "welcome");
            File.Copy(Store, Store + ".copy", overwrite: true);
            File.Copy(Store, Store + ".older-copy", overwrite: true);
            if (!isThere)
            {
                File.WriteAllText(Store, "");
            }
        });

        Assert.Equal(isThere, Host.News == null);
        await AssertIsKnown(account);
        Restart();
        Assert.Null(Host.News);
    }

    /// <summary>No check sees such a letter, so the copies soon have it, too.</summary>
    [Theory]
    [InlineData("Starbases")]
    [InlineData("FirstAlliances")]
    public async Task AWrongLetterInWhatPlayersHaveBeenGivenLocksNobodyOut(string feature)
    {
        var account = await NewAccount();
        Host.Get<Database>().Run($"update welcome set feature = {feature + "?"} where feature = {feature}");
        Restart();
        Assert.Null(Host.News);
        await AssertIsKnown(account);
    }

    [Fact]
    public async Task AWrongLetterInAnIndexTakesNoCopysPlace()
    {
        var account = await NewAccount();
        var database = Host.Get<Database>();
        database.KeepCopy();
        var copy = File.ReadAllBytes(Store + ".copy");
        database.Run($"pragma wal_checkpoint(truncate)");
        database.Run($"pragma shrink_memory");
        Misspell(Store, IdOf(account), "player");
        Assert.Throws<SqliteException>(() => database.KeepCopy());
        Assert.Equal(copy, File.ReadAllBytes(Store + ".copy"));
    }

    [Fact]
    public async Task OnAFullDiskADamagedStoreWaitsAndThePlayerReadsWhatToDo()
    {
        if (!OperatingSystem.IsLinux())
        {
            // No other system has a file that is always full.
            return;
        }

        var account = await NewAccount();
        Host.Get<Database>().KeepCopy();
        Restart(() =>
        {
            Damage(Store, 0, 100);
            File.CreateSymbolicLink(Store + ".new-copy", "/dev/full");
            var words = Assert.Throws<IOException>(() => ServerProcess.Start(DataFolder)).Message;
            Assert.Equal($"The disk of {DataFolder} is full or protected. Make some room and try again.", words);
        });

        await AssertIsKnown(account);
    }

    /// <summary>Or a guest could speak as somebody else.</summary>
    [Theory]
    [InlineData("Commander5", "Comm\u200Dander5")]
    [InlineData("Commander5", "\u0421\u043Emmander5")]
    [InlineData("Commander5", "C0MMANDER5")]
    [InlineData("Commander5", "Commander5.")]
    [InlineData("Commander5", "\u2605 Commander5 \u2713")]
    // The game's own.
    [InlineData("Nadia", "0rvex")]
    [InlineData("Commander5", "Commander5\uFE0F")]
    [InlineData("Commander5", "\uFF23ommander5")]
    [InlineData("wanda", "vvanda")]
    [InlineData("Commander5", "Comm\u17B4ander5")]
    [InlineData("Commander5", "Comm\u180Bander5")]
    [InlineData("Billi", "Bi\u0307lli")]
    // Joiners between letters of scripts that know them.
    [InlineData("\u0645\u062D\u0645\u062F", "\u0645\u200D\u062D\u0645\u062F")]
    [InlineData("\u0930\u093E\u092E", "\u0930\u200D\u093E\u092E")]
    [InlineData("\u1781\u17D2\u1798\u17C2\u179A", "\u1781\u17D2\u1798\u17C2\u200D\u179A")]
    // One sign of Thai, Lao and Hindi that looks like two, and marks in another order.
    [InlineData("\u0E41\u0E14\u0E07", "\u0E40\u0E40\u0E14\u0E07")]
    [InlineData("\u0E19\u0E49\u0E33", "\u0E19\u0E4D\u0E49\u0E32")]
    [InlineData("\u0E99\u0EB3", "\u0E99\u0ECD\u0EB2")]
    [InlineData("\u0906\u0928\u0902\u0926", "\u0905\u093E\u0928\u0902\u0926")]
    public void NobodyTakesANameThatLooksLikeAnothers(string first, string name)
    {
        var accounts = Host.Get<AccountBook>();
        Host.Get<Database>().InTransaction(() =>
        {
            accounts.NewPlayer("first", 1, first, "en");
            var guest = accounts.NewPlayer("second", 1, name, "en");
            Assert.NotEqual(name, guest.Name);
            Assert.Equal(18, Assert.Throws<Refusal>(() => accounts.Rename(guest, name)).Code);
        });
    }

    [Theory]
    [InlineData("Karl", "Kari")]
    // The Telugu Rama and Rao.
    [InlineData("\u0C30\u0C3E\u0C2E", "\u0C30\u0C3E\u0C35\u0C41")]
    public void NamesThatCanBeToldApartAreTwo(string first, string second)
    {
        var accounts = Host.Get<AccountBook>();
        Host.Get<Database>().InTransaction(() =>
        {
            accounts.NewPlayer("first", 1, first, "en");
            Assert.Equal(second, accounts.NewPlayer("second", 1, second, "en").Name);
        });
    }

    /// <summary>SQLite has nothing to say against it, and yet no server starts on it.</summary>
    [Fact]
    public async Task AStoreThatCantBeReadGoesOnFromTheCopyThatCan()
    {
        var account = await NewAccount();
        var database = Host.Get<Database>();
        database.KeepCopy();
        database.Run($"update static_table set content = x'00'");
        // The last thing that a server does is to copy its store.
        Restart();
        Assert.Contains("continues from its last copy", Host.News);
        await AssertIsKnown(account);

        // Where no copy helps, the store isn't to blame, and stays.
        var folder = Directory.CreateDirectory(Path.Combine(DataFolder, "other")).FullName;
        var store = Path.Combine(folder, "server.db");
        File.Move(Directory.GetFiles(DataFolder, "server.db.damaged-*").Single(), store);
        File.Copy(store, store + ".copy");
        Assert.Throws<InvalidProtocolBufferException>(() => LocalServerHost.Start(new LocalServerOptions { DataFolder = folder }));
        Assert.Equal(["server.db", "server.db.copy"], Directory.GetFiles(folder, "server.db*").Select(Path.GetFileName).Order());
    }

    /// <summary>A disk leaves such a store when the power fails, and the game itself when it is killed while it goes back to a copy.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task AnEmptyOrLostStoreIsNoNewGame(bool isThere)
    {
        var account = await NewAccount();
        Assert.False(File.Exists(Store + ".copy"));
        await AssertIsKnown(account);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(Store + ".copy"), Traffic.Patience));
        Restart(() =>
        {
            File.Delete(Store);
            if (isThere)
            {
                File.WriteAllText(Store, "");
            }
        });

        Assert.Contains("continues from its last copy", Host.News);
        await AssertIsKnown(account);
    }

    [Fact]
    public async Task WhoLosesTheCopiesTooIsToldThatHeBeginsAnew()
    {
        await AssertIsKnown(await NewAccount());
        Restart(() => Array.ForEach(Directory.GetFiles(DataFolder, "server.db*"), static file => File.WriteAllText(file, "")));
        Assert.Contains("It starts again", Host.News);
        Restart();
        Assert.Null(Host.News);
    }

    /// <summary>Whoever runs the server starts it anew as soon as somebody has found the damage.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public async Task ADamagedStoreTakesNoCopysPlace(bool isAskedFirst)
    {
        var account = await NewAccount();
        var database = Host.Get<Database>();
        database.KeepCopy();
        database.Run($"pragma wal_checkpoint(truncate)");
        database.Run($"pragma shrink_memory");
        Damage(Store, 8192, (int)new FileInfo(Store).Length - 16384);
        Assert.False(Host.Damaged.IsCancellationRequested);
        if (isAskedFirst)
        {
            using var reply = await Platform(HttpMethod.Get, "/accounts/v1/accounts", session: (string)account["session_id"]!);
            Assert.True(Host.Damaged.IsCancellationRequested);
        }

        Assert.Throws<SqliteException>(() => database.KeepCopy());
        Assert.Throws<SqliteException>(() => database.KeepCopy());
        Assert.True(Host.Damaged.IsCancellationRequested);
        Assert.False(File.Exists(Store + ".new-copy"));

        Restart();
        await AssertIsKnown(account);
    }

    /// <summary>A small store is read once. Its long rows come from the file each time, and are the first to tell.</summary>
    [Fact]
    public async Task WhatIsStillInMemoryOutlivesItsFile()
    {
        await NewAccount();
        var database = Host.Get<Database>();
        // The first player's copy is made beside all else: it must be over by then.
        Host.Get<Timetable>().CatchUp();
        Host.Get<StoreIsCopied>().End();
        var latest = await NewAccount();
        database.Run($"create table ballast as select randomblob(100000) weight");
        database.Run($"pragma quick_check");
        database.Run($"pragma wal_checkpoint(truncate)");
        Damage(Store, 8192, (int)new FileInfo(Store).Length - 16384);
        Assert.Throws<SqliteException>(() => database.InTransaction(() => database.One($"select weight from ballast", static row => row[0])));
        Assert.True(Host.Damaged.IsCancellationRequested);

        Restart();
        await AssertIsKnown(latest);
    }

    /// <summary>Players wait for the end of their game, and some have a store of gigabytes.</summary>
    [Fact]
    public async Task TheLastCopyIsMadeOnlyOfWhatIsNewAndCanBeBrokenOff()
    {
        var copy = new FileInfo(Store + ".copy");
        await NewAccount();
        Host.Get<Timetable>().CatchUp();
        Host.Get<StoreIsCopied>().End();
        copy.Refresh();
        var before = copy.LastWriteTimeUtc;
        Host.Get<StoreIsCopied>().End();
        copy.Refresh();
        Assert.Equal(before, copy.LastWriteTimeUtc);

        await NewAccount();
        Assert.Throws<OperationCanceledException>(() => Host.Get<Database>().KeepCopy(new CancellationToken(true)));
        copy.Refresh();
        Assert.Equal(before, copy.LastWriteTimeUtc);
        Assert.False(File.Exists(Store + ".new-copy"));
        Host.Get<StoreIsCopied>().End();
        copy.Refresh();
        Assert.NotEqual(before, copy.LastWriteTimeUtc);
    }

    [Fact]
    public void TheLastCopyLooksAtNothingThatIsHalfDone()
    {
        var end = new Thread(Host.Get<StoreIsCopied>().End);
        Assert.Throws<IOException>(() => Host.Get<Database>().InTransaction(() =>
        {
            Host.Get<AccountBook>().NewDevice("nobody");
            end.Start();
            Assert.True(SpinWait.SpinUntil(() => end.ThreadState.HasFlag(ThreadState.WaitSleepJoin), Traffic.Patience));
            throw new IOException("The first player didn't come after all.");
        }));
        end.Join();
        Assert.False(File.Exists(Store + ".copy"));
    }

    [Fact]
    public void WhereEachNumberIsTakenANewcomerGetsALongerOne() => Host.Get<Database>().InTransaction(() =>
    {
        Host.Get<Database>().Run($"""
            with recursive number (n) as (select 0 union all select n + 1 from number where n < 99999)
            insert into player (id, master, instance, name, language, accepted_terms, created)
            select 'p' || n, 'm' || n, 1, 'Commander ' || substr(100000 + n, 2), 'en', 0, '' from number
            """);
        Assert.Matches("^Commander [0-9]{6}$", Host.Get<AccountBook>().NewPlayer("newcomer", 1, "", "en").Name);
    });

    [Fact]
    public async Task NobodyTouchesAForeignAccount()
    {
        var mine = await NewAccount();
        var other = await NewAccount();
        var path = $"/accounts/v1/accounts/{other["instance_account"]!["master_id"]}/instance_accounts/{other["instance_account"]!["account_id"]}";

        Assert.Equal(103, (int)(await Post(path, new() { ["name"] = "Mine" }, (string)mine["session_id"]!))["code"]!);
        Assert.Equal(102, (int)(await Post(path, new() { ["name"] = "Mine" }, "made up"))["code"]!);
        Assert.Equal(200, (int)(await Post(path, new() { ["name"] = "Mine" }, (string)other["session_id"]!))["code"]!);
    }

    [Fact]
    public async Task RepliesNameTheirTypeAloneAndLogsHoldNoSecret()
    {
        var account = await NewAccount();
        using var reply = await Platform(HttpMethod.Post, $"/accounts/v1/sessions/{account["session_id"]}/instances/{account["instance_session_id"]}");

        Assert.Equal("application/json", reply.Content.Headers.ContentType!.ToString());
        Assert.Contains("POST /accounts/v1/sessions/***/instances/*** 200", Log);
        Assert.DoesNotContain((string)account["session_id"]!, Log);

        await Post($"/accounts/v1/accounts/{account["instance_account"]!["master_id"]}/auth/login/lark%40players.example/delete", session: (string)account["session_id"]!);
        Assert.Contains("/auth/login/***/delete", Log);
        Assert.DoesNotContain("lark", Log);
    }

    /// <summary>Players send their log to others.</summary>
    [Theory]
    [InlineData("/accounts/v1/wishes/")]
    [InlineData("/game/001/wishes/")]
    [InlineData("/wishes/")]
    [InlineData("/wishes/1,")]
    public async Task APathThatNobodyAnswersTellsNoSecret(string path)
    {
        var account = await NewAccount();
        using var reply = await Platform(HttpMethod.Post, path + account["session_id"], session: (string)account["instance_session_id"]!);
        Assert.Contains("nobody answers this", Log);
        Assert.DoesNotContain((string)account["session_id"]!, Log);
    }

    /// <summary>Nobody there has ships as weak as his.</summary>
    [Fact]
    public async Task ANewPlayerCanNotBeginWhereOnlyOthersAreLetIn()
    {
        const int TooYoung = 442;
        var account = await NewAccount();
        var form = new Dictionary<string, string> { ["language"] = "en", ["instance_id"] = "3" };
        Assert.Equal(TooYoung, (int)(await Post("/accounts/v1/accounts/create_account/android", form))["code"]!);
        Assert.Equal(TooYoung, (int)(await Post($"/accounts/v1/accounts/{account["instance_account"]!["master_id"]}/instance_accounts", form, (string)account["session_id"]!))["code"]!);
        form["instance_id"] = "2";
        Assert.NotNull((await Post("/accounts/v1/accounts/create_account/android", form))["session_id"]);
    }

    private Task<JsonObject> NewAccountWithPassword() =>
        Post("/accounts/v1/accounts/create_account/android", new() { ["language"] = "en", ["email"] = "jörg.lark@players.example", ["password"] = "correct horse" });

    private Task<JsonObject> Login(string password, string? transaction = null) =>
        Post("/accounts/v1/accounts/login/android", new() { ["email"] = "jörg.lark@players.example", ["password"] = password }, transaction: transaction);

    private string Store => Path.Combine(DataFolder, "server.db");

    private static void Damage(string file, int from, int length)
    {
        using var stream = new FileStream(file, FileMode.Open, FileAccess.Write, FileShare.ReadWrite);
        stream.Position = from;
        stream.Write(Enumerable.Repeat((byte)'?', length).ToArray());
    }

    /// <summary>Changes a letter where SQLite's quick check is content.</summary>
    /// <param name="store">Its file.</param>
    /// <param name="word">One of its letters is it.</param>
    /// <param name="table">Its row is the wrong one, or what the index says about it.</param>
    private static void Misspell(string store, string word, string table)
    {
        var (content, trial) = (File.ReadAllBytes(store), store + ".trial");
        var letters = Encoding.UTF8.GetBytes(word);
        for (var place = 0; ; place++)
        {
            var next = content.AsSpan(place).IndexOf(letters);
            Assert.True(next >= 0, "Each wrong letter is found at once.");
            place += next;
            content[place]++;
            File.WriteAllBytes(trial, content);
            using (var connection = new SqliteConnection($"Data Source={trial};Pooling=false"))
            {
                connection.Open();
                if (Ask(connection, "quick_check") == "ok" && Ask(connection, "integrity_check").Contains(table, StringComparison.Ordinal))
                {
                    break;
                }
            }

            content[place]--;
        }

        File.Delete(trial);
        File.WriteAllBytes(store, content);

        static string Ask(SqliteConnection connection, string check) => (string)new SqliteCommand($"pragma {check}(1)", connection).ExecuteScalar()!;
    }

    private static string IdOf(JsonObject account) => (string)account["instance_account"]!["account_id"]!;

    private async Task AssertIsKnown(JsonObject account)
    {
        if (Host.HasGoneBack)
        {
            // Whoever plays on hears why they can't: their game shows what is lost.
            Assert.Equal(104, await Rename(account));
            account = await Post("/accounts/v1/accounts/login/android", new()
            {
                ["ad_hoc_username"] = (string)account["ad_hoc_username"]!, ["ad_hoc_password"] = (string)account["ad_hoc_password"]!,
            });
        }

        Assert.Equal(200, await Rename(account));
    }

    private async Task<int> Rename(JsonObject account) => (int)(await Post(
        $"/accounts/v1/accounts/{account["instance_account"]!["master_id"]}/instance_accounts/{account["instance_account"]!["account_id"]}",
        new() { ["name"] = "Still here" }, (string)account["session_id"]!))["code"]!;
}
