using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

public partial class VFXPool
{
    const int PoolSize = 100;

    /// <summary>Seconds after which a prepared effect that nobody takes is put away.</summary>
    const double AssetTimeout = 30;

    enum VFXState
    {
        Pooled, Loading, Ready, InUse
    }

    /// <summary>The places for one kind of effects. The one that has rested longest is used for another effect first.</summary>
    sealed class Jacuzzi
    {
        readonly List<PoolToken> _inUse = new(PoolSize);

        /// <summary>The last one has rested shortest.</summary>
        readonly List<PoolToken> _available = Enumerable.Range(0, PoolSize).Select(_ => new PoolToken()).ToList();

        /// <summary>A place where the effect rests already, or else one to load it into; null when all are taken.</summary>
        public PoolToken? Reserve(string guid)
        {
            if (_available.Count == 0)
                return null;

            var known = _available.FindLastIndex(slot => slot.Guid == guid && slot.PooledObject != null);
            var slot = _available[known < 0 ? 0 : known];
            _available.Remove(slot);
            _inUse.Add(slot);
            slot.Guid = guid;
            slot.State = known < 0 ? VFXState.Loading : VFXState.Ready;
            slot.Since = Clock.Time;
            return slot;
        }

        public SceneObject? Take(string guid)
        {
            if (_inUse.FindLast(slot => slot.Guid == guid && slot.State == VFXState.Ready) is not { } slot)
                return null;

            slot.State = VFXState.InUse;
            slot.Since = Clock.Time;
            return slot.PooledObject;
        }

        public PoolToken? Find(SceneObject instance) => instance == null ? null : _inUse.Find(slot => slot.PooledObject == instance);

        public PoolToken? FindOver(double now)
        {
            foreach (var slot in _inUse)
            {
                if (slot.IsOver(now))
                    return slot;
            }

            return null;
        }

        public void Free(PoolToken slot)
        {
            slot.State = VFXState.Pooled;
            _inUse.Remove(slot);
            _available.Add(slot);
        }
    }

    sealed class PoolToken
    {
        IVFXTimeToLive? _timeToLive;

        public SceneObject? PooledObject;
        public string Guid = "";
        public VFXState State;

        /// <summary>The game's time when the state began.</summary>
        public double Since;

        public void Prepare(SceneObject instance)
        {
            instance.SetActive(false);
            (PooledObject, State, Since) = (instance, VFXState.Ready, Clock.Time);
            _timeToLive = instance.GetComponent<IVFXTimeToLive>();
            if (_timeToLive != null)
                _timeToLive.IsPooled = true;
        }

        public bool IsOver(double now) => State == VFXState.InUse
            ? PooledObject == null || _timeToLive is { TimeToLive: > 0 } && now - Since > _timeToLive.TimeToLive
            : now - Since > AssetTimeout;
    }
}
