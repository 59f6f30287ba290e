/*
 * Checks a store that keeps painted pictures in a folder, keyed by source bytes and size. The
 * painters passed to Take count their calls or return arrays of known length, so the results tell
 * whether a picture was painted or found. Most cases make a new store for each call, which leaves
 * the folder as the one thing they share.
 */
using System;
using System.IO;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Orvex.ContentPacker;
using Xunit;

namespace Orvex.Engine.Tests.Content;

public sealed class PictureStoreTests : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("pictures");

    public void Dispose() => _folder.Delete(recursive: true);

    [Fact]
    public void A_picture_is_painted_once_for_each_source_and_size()
    {
        int painted = 0;
        // The picture is the number of the painting: a repeated 1 means it was kept, a 2 that it
        // was painted anew.
        byte[] Paint() => [(byte)++painted];

        Assert.Equal([1], Store().Take("sun"u8, 1, Paint));
        Assert.Equal([1], Store().Take("sun"u8, 1, Paint));
        Assert.Equal([2], Store().Take("sun"u8, 2, Paint));
        Assert.Equal([3], Store().Take("moon"u8, 1, Paint));
    }

    /// <summary>Two posters may show the same ship.</summary>
    [Fact]
    public void What_several_want_at_once_is_painted_once()
    {
        int painted = 0;
        var store = Store();
        // Holds both threads until the other has come, so that they ask at the same time.
        using var both = new Barrier(2);

        Task.WaitAll(Enumerable.Range(0, 2).Select(_ => Task.Factory.StartNew(() =>
        {
            both.SignalAndWait();
            return store.Take("ship"u8, 1, () =>
            {
                // Keeps the first painting going long enough for the second request to meet it
                // unfinished.
                Thread.Sleep(200);
                return [(byte)Interlocked.Increment(ref painted)];
            });
        }, TaskCreationOptions.LongRunning)).ToArray());

        Assert.Equal(1, painted);
    }

    [Fact]
    public void A_store_that_grew_too_large_loses_what_was_not_used_for_longest()
    {
        var store = Store();
        store.Take("old"u8, 1, () => new byte[40]);
        // Age is read from the write time, so the first picture is set back by a day instead of
        // waiting.
        foreach (var file in _folder.GetFiles())
            file.LastWriteTimeUtc -= TimeSpan.FromDays(1);
        store.Take("new"u8, 1, () => new byte[70]);

        // 40 + 70 = 110 bytes exceed the limit of 100, and dropping the older file leaves 70.
        store.Trim();

        Assert.Equal([70], _folder.GetFiles().Select(file => file.Length));
    }

    [Fact]
    public void Several_builds_use_it_at_once()
    {
        // The limit holds two pictures of 40 bytes, so builds keep deleting while others write,
        // and Take must still return the full picture. Keys do not collide, because i stays below
        // 1000.
        Parallel.For(0, 8, build =>
        {
            for (int i = 0; i < 200; i++)
            {
                var store = Store();
                Assert.Equal(40, store.Take(BitConverter.GetBytes(1000 * build + i), 1, () => new byte[40]).Length);
                store.Trim();
            }
        });
    }

    [Fact]
    public void Without_a_place_to_keep_them_pictures_are_painted_each_time()
    {
        // A file stands where the store wants its folder, so nothing can be kept there, and Take
        // must paint without failing.
        string taken = Path.Combine(_folder.FullName, "file");
        File.WriteAllText(taken, "");

        Assert.Equal([7], new PictureStore(taken).Take("sun"u8, 1, () => [7]));
    }

    private PictureStore Store() => new(_folder.FullName, limit: 100);
}
