/*
 * Checks the download and storage of pictures against a fake web. The test class is its own
 * background worker: work runs inside the call, and only routines need steps of the engine. Fetch
 * starts a download, steps until the answer comes and returns the file name, or null if nothing
 * was stored.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.IO;
using Halvane;
using Vantro.Client.Tests.Core;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Sdk;

/// <summary>Pictures for the publisher's messages, with a worker that works at once.</summary>
public sealed class AssetsTests : EngineTest, IBackgroundWork
{
    readonly FakeWeb _web = new();
    readonly AssetRepositoryService _assets;

    public AssetsTests() => _assets = new AssetRepositoryService(
        new AssetFileRepository("files", new ErrorReporterManager()),
        new AssetDownloaderHandler(new RetryEngineBuilder(), _web, new RandomGenerator(), this), this);

    [Fact]
    public void AFileIsKeptUnderTheLastPartOfItsAddress()
    {
        _web.Files["http://host/a/icon.png"] = [1];
        _web.Files["http://host/b/icon.png"] = [2, 3];
        Assert.Equal("icon.png", Fetch("http://host/a/icon.png"));
        Assert.Equal("icon.png", Fetch("http://host/b/icon.png"));
        // Both addresses end in the same name, so the later file replaces the earlier one.
        Assert.Equal([2, 3], _assets.GetFileData("icon.png"));
        Assert.Null(Fetch("http://host/lost.png"));
    }

    /// <summary>Servers choose the addresses.</summary>
    [Theory]
    [InlineData("http://host/..")]
    [InlineData("http://host/")]
    [InlineData("http://host/a\\b")]
    [InlineData("file:///etc/hostname")]
    [InlineData("ftp://host/icon.png")]
    [InlineData("icon.png")]
    public void NothingElseOfThePlayersIsTouched(string address)
    {
        // System.Uri reads "host/.." as "host/" and a backslash as a slash. These files exist so
        // that the null can't simply come from a missing file.
        _web.Files["http://host/"] = _web.Files["http://host/a/b"] = [1];
        Assert.Null(Fetch(address));
        // GetFiles throws if the folder is missing, so it must exist even when nothing was stored.
        Assert.Empty(Directory.GetFiles(Path.Combine(AppInfo.DataFolder, "files")));
    }

    void IBackgroundWork.ScheduleBackgroundWork(Action work, Action? onComplete)
    {
        work();
        onComplete?.Invoke();
    }

    void IBackgroundWork.ExecuteInMainThread(Action work) => work();

    void IBackgroundWork.ExecuteInMainThreadRoutine(IEnumerator work) => HalvanePlatform.Instance.StartRoutine(work);

    string? Fetch(string address)
    {
        var answers = new List<string?>();
        _assets.DownloadAssetData(address, answers.Add);
        // The answer may come some steps later; Assert.Single then makes sure that it came once.
        StepUntil(() => answers.Count > 0);
        return Assert.Single(answers);
    }
}
