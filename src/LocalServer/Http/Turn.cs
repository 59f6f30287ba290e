using System;
using System.Buffers;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Orvex.LocalServer.Http;

/// <summary>The right of one request to do what costs much memory or time. Few have it at once, so that the others have the rest of the machine.</summary>
/// <param name="room">Where the body lies until then, and what comes out of it.</param>
/// <param name="gone">Nobody waits for the reply any more.</param>
internal sealed class Turn(BodyRoom room, CancellationToken gone) : IDisposable
{
    // New large arrays are dear: for each of them the whole memory is cleared up sooner, and everybody waits. The usual pool would keep some for each thread.
    private static readonly ArrayPool<byte> s_large = ArrayPool<byte>.Create(RequestBody.Largest, 4);

    private readonly CancellationTokenSource _unwanted = CancellationTokenSource.CreateLinkedTokenSource(gone);
    private readonly List<byte[]> _rented = [];
    private volatile bool _hasGivenWay;
    private bool _isTaken;

    /// <summary>Bytes of its body. Only the room changes it.</summary>
    public long Held { get; set; }

    public bool HasGivenWay => _hasGivenWay;

    /// <summary>Cancelled when nobody waits for the reply any more, or others need the room for the body: whoever still reads it stops.</summary>
    public CancellationToken Unwanted => _unwanted.Token;

    /// <summary>Counts bytes that have come, and stay until the end.</summary>
    public void Hold(int length) => room.Take(this, length);

    public void HasCome() => room.HasCome(this);

    public void GiveWay()
    {
        _hasGivenWay = true;
        _unwanted.CancelAsync();
    }

    /// <summary>An array for the body, until the turn is over. What is in it is somebody else's.</summary>
    public byte[] Rent(int length)
    {
        _rented.Add(Pool(length).Rent(length));
        return _rented[^1];
    }

    /// <summary>Rents an array of twice the length, with the same in it.</summary>
    public byte[] Enlarge(byte[] rented)
    {
        var larger = Rent(2 * rented.Length);
        rented.CopyTo(larger, 0);
        _rented.Remove(rented);
        Pool(rented.Length).Return(rented);
        return larger;
    }

    public async Task Take()
    {
        if (!_isTaken)
        {
            await room.Turns.WaitAsync(gone);
            _isTaken = true;
        }
    }

    public void Dispose()
    {
        room.GiveBack(this);
        _rented.ForEach(static rented => Pool(rented.Length).Return(rented));
        _rented.Clear();
        if (_isTaken)
        {
            _isTaken = false;
            room.Turns.Release();
        }
    }

    private static ArrayPool<byte> Pool(int length) => length > RequestBody.Usual ? s_large : ArrayPool<byte>.Shared;
}
