using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>The running components of one kind, for those who go through all of them each frame. Its order may change.</summary>
internal sealed class LiveSet<T> where T : Component
{
    private readonly List<T> members = [];
    private readonly Dictionary<int, int> places = [];

    public IReadOnlyList<T> Members => members;

    public void Add(T member)
    {
        if (places.TryAdd(member.InstanceId, members.Count))
        {
            members.Add(member);
        }
    }

    public void Remove(T member)
    {
        if (places.Remove(member.InstanceId, out var at))
        {
            var last = members[^1];
            members.RemoveAt(members.Count - 1);
            if (!ReferenceEquals(last, member))
            {
                members[at] = last;
                places[last.InstanceId] = at;
            }
        }
    }
}
