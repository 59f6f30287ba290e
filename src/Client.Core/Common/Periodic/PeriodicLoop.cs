using System;

namespace Vantro.Client.Core;

/// <summary>
/// Goes round the members of a set, a few a frame. It walks backwards, so that a member may leave in its own update
/// and new ones may join at the end without anybody being passed over.
/// </summary>
public sealed class PeriodicLoop<T>(Action<T> update) where T : class
{
    // Shorter frames don't make the members' turns more frequent.
    const float FastersFrameTime = 0.033f;

    int countdown;
    int index;

    /// <summary>The next step updates somebody, however slow the pace.</summary>
    public void Hurry() => countdown = 0;

    public void Step(RuntimeSet<T> members, float interval)
    {
        if (members.Items.Count == 0)
            return;

        var amount = CalculateInvokationFrequency(interval, members.Items.Count, ref countdown);
        while (amount-- > 0)
        {
            index = Math.Min(index, members.Items.Count - 1);
            if (Alive.IsAlive(members.Items[index]))
                update(members.Items[index]);
            else
                members.RemoveAt(index);

            if (members.Items.Count == 0)
                return;
            index = index > 0 ? index - 1 : members.Items.Count - 1;
        }
    }

    /// <summary>How many members have their turn in this frame.</summary>
    static int CalculateInvokationFrequency(float interval, int itemsCount, ref int countdown)
    {
        if (interval < 0.000001f)
            return itemsCount;

        var frameTime = Math.Max(Clock.SmoothDelta, FastersFrameTime);
        var memberInterval = interval / itemsCount;
        if (memberInterval < frameTime)
            return (int)MathF.Ceiling(frameTime / memberInterval);
        if (--countdown >= 1)
            return 0;

        countdown = (int)(memberInterval / frameTime);
        return 1;
    }
}
