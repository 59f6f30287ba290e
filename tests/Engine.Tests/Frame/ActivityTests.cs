using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading.Tasks;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Xunit;

namespace Orvex.Engine.Tests.Frame;

[Collection("engine")]
public sealed class ActivityTests
{
    [Fact]
    public void What_fails_beside_the_frames_is_logged_before_it_counts_as_done()
    {
        var told = new List<string?>();
        Log.Received += Hear;
        try
        {
            Activity.Run("work", Break);
            Activity.Run("longer work", BreakLater);
            Activity.RunUnseen("work that nobody waits for", Break);
            Jobs.Await();
        }
        finally
        {
            Log.Received -= Hear;
        }

        Assert.Equal(["broken", "broken", "broken later"], told.Order());

        void Hear(LogKind kind, string text, Exception? e)
        {
            lock (told)
            {
                told.Add(e?.Message);
            }
        }

        static void Break() => throw new InvalidOperationException("broken");

        static async Task BreakLater()
        {
            await Task.Yield();
            throw new InvalidOperationException("broken later");
        }
    }
}
