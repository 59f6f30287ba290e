using System;
using System.IO;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>
/// Plays a film, from an address or from an asset, into a <see cref="Picture"/>. It is fetched and read beside the frames; the film's own clock
/// goes on meanwhile, or waits for pictures that are late.
/// </summary>
public sealed class VideoPlayer : Behaviour
{
    private const int LargestFile = 64 << 20;

    /// <summary>Seconds without a new byte, after which a film isn't waited for any more.</summary>
    private const double Patience = 15;

    private WebRequest? download;
    private (long Received, double Time) progress;
    private IFilm? film;
    private Task? reading;
    private byte[] ahead = [];
    private int aheadPicture = -1;
    private bool wantsToPlay;
    private bool hasStarted;
    private bool isSeeking;
    private int shown = -1;

    /// <summary>Opens the bytes of a film; null where nobody can. The host sets it.</summary>
    /// <exception cref="InvalidDataException">They are no film.</exception>
    public static Func<byte[], IFilm>? FilmReader { get; set; }

    public event Action? PrepareCompleted;

    /// <summary>The first picture stands there. Not told again after a pause.</summary>
    public event Action? Started;

    /// <summary>The end is reached, also when it begins anew.</summary>
    public event Action? LoopPointReached;

    public event Action<string>? ErrorReceived;

    public event Action? SeekCompleted;

    /// <summary>An address. It counts while there is no <see cref="Clip"/>.</summary>
    public string Url { get; set; } = "";

    public VideoClip? Clip { get; set; }

    public bool PlayOnAwake { get; set; }

    /// <summary>The clock starts with the first picture.</summary>
    public bool WaitForFirstFrame { get; set; } = true;

    /// <summary>Leaves out pictures that come too late, so that film and sound stay together.</summary>
    public bool SkipOnDrop { get; set; } = true;

    public bool Loops { get; set; }

    /// <summary>What the film shows now. The same texture for the whole film; null before it is prepared.</summary>
    public Texture? Picture { get; private set; }

    public bool IsPrepared => film is not null;

    public bool IsPlaying { get; private set; }

    public bool IsPaused { get; private set; }

    /// <summary>Seconds since the beginning of the film.</summary>
    public double Time { get; private set; }

    public double Length => film?.Times[^1] ?? 0;

    public int FrameCount => film is null ? 0 : film.Times.Length - 1;

    /// <summary>0 while it isn't known.</summary>
    public float FrameRate => film is null || Length <= 0 ? 0 : (float)(FrameCount / Length);

    /// <summary>Setting it jumps there.</summary>
    public long Frame
    {
        get => film is null ? -1 : PictureAt(Time);
        set
        {
            if (film is not null)
            {
                (Time, shown, isSeeking) = (film.Times[Math.Clamp(value, 0, FrameCount - 1)], -1, true);
            }
        }
    }

    /// <summary>Fetches and opens the film from its beginning.</summary>
    public void Prepare()
    {
        Close();
        if (Clip is { } clip)
        {
            Open(clip.Data);
        }
        else if (Uri.TryCreate(Url, UriKind.Absolute, out var address) && (address.Scheme == Uri.UriSchemeHttp || address.Scheme == Uri.UriSchemeHttps))
        {
            download = new WebRequest(Url, "GET") { Name = $"film {Url}", DownloadHandler = new Body() };
            download.Send();
            progress = (0, Clock.UnscaledTime);
        }
        else
        {
            Fail("Films come only from the web.");
        }
    }

    public void Play()
    {
        wantsToPlay = true;
        if (IsPrepared)
        {
            (IsPlaying, IsPaused) = (true, false);
        }
    }

    public void Pause()
    {
        IsPaused = IsPlaying;
        IsPlaying = wantsToPlay = false;
    }

    /// <summary>Back to the beginning, where it waits. What is on its way is forgotten.</summary>
    public void Stop()
    {
        download?.Abort();
        download = null;
        IsPlaying = IsPaused = wantsToPlay = hasStarted = false;
        (Time, shown) = (0, -1);
    }

    protected override void OnUpdate()
    {
        if (download is { IsDone: true } done)
        {
            download = null;
            if (done is { IsNetworkError: false, ResponseCode: 200 })
            {
                Open(done.DownloadHandler!.GetData());
            }
            else
            {
                Fail(done.ResponseCode == 0 ? "The server can't be reached." : $"The server answered {done.ResponseCode}.");
            }
        }
        else if (download is { DownloadHandler: Body body })
        {
            if (body.Received != progress.Received)
            {
                progress = (body.Received, Clock.UnscaledTime);
            }
            else if (Clock.UnscaledTime - progress.Time > Patience)
            {
                download.Abort();
                download = null;
                Fail("The server doesn't go on.");
            }
        }

        if (film is not null && (IsPlaying || isSeeking))
        {
            Advance();
        }
    }

    protected override void OnDestroyed()
    {
        Stop();
        Close();
    }

    private void Open(byte[] file)
    {
        try
        {
            film = FilmReader?.Invoke(file) ?? throw new InvalidDataException("Nobody here can read films.");
        }
        catch (InvalidDataException e)
        {
            Fail(e.Message);
            return;
        }

        if (Picture?.Width != film.Width || Picture.Height != film.Height)
        {
            Destroy(Picture);
            Picture = new Texture(film.Width, film.Height) { Name = "film" };
        }

        ahead = new byte[Picture.Data.Length];
        Read(0);
        PrepareCompleted?.Raise();
        if (wantsToPlay || PlayOnAwake)
        {
            Play();
        }
    }

    private void Close()
    {
        download?.Abort();
        download = null;
        IsPlaying = IsPaused = hasStarted = isSeeking = false;
        (Time, shown, aheadPicture) = (0, -1, -1);
        if (film is not { } closed)
        {
            return;
        }

        // A picture may still be on its way.
        film = null;
        if (reading is { IsCompleted: false })
        {
            Activity.Track("the end of a film", reading.ContinueWith(_ => closed.Dispose(), TaskScheduler.Default), isSeen: false);
        }
        else
        {
            closed.Dispose();
        }

        reading = null;
    }

    private void Fail(string reason)
    {
        wantsToPlay = false;
        ErrorReceived?.Raise(reason);
    }

    private void Advance()
    {
        var isLate = shown < 0 ? WaitForFirstFrame : !SkipOnDrop && PictureAt(Time) > shown + 1;
        if (IsPlaying && !isLate)
        {
            Time += Clock.UnscaledDelta;
        }

        if (Time >= Length && !isSeeking)
        {
            End();
            return;
        }

        var wanted = PictureAt(Time);
        if (reading is not { IsCompleted: false })
        {
            if (aheadPicture >= 0 && aheadPicture != shown && aheadPicture <= wanted)
            {
                Show();
            }

            // After a jump even the next one is of no use.
            if (aheadPicture == shown || aheadPicture > wanted + (shown < 0 ? 0 : 1))
            {
                Read(Math.Min(shown >= wanted ? shown + 1 : wanted, FrameCount - 1));
            }
        }
    }

    private void Show()
    {
        ahead.CopyTo(Picture!.Data, 0);
        Picture.Apply();
        shown = aheadPicture;
        if (isSeeking && shown == PictureAt(Time))
        {
            isSeeking = false;
            SeekCompleted?.Raise();
        }

        if (IsPlaying && !hasStarted)
        {
            hasStarted = true;
            Started?.Raise();
        }
    }

    private void End()
    {
        (Time, shown) = (Loops ? Time % Length : Length, -1);
        IsPlaying = Loops;
        if (!Loops)
        {
            (Time, hasStarted, wantsToPlay) = (0, false, false);
        }

        LoopPointReached?.Raise();
    }

    private void Read(int picture)
    {
        if (picture == aheadPicture)
        {
            return;
        }

        var (source, target) = (film!, ahead);
        aheadPicture = picture;
        reading = Activity.Run("picture of a film", () => source.Read(picture, target));
    }

    private int PictureAt(double time)
    {
        var place = Array.BinarySearch(film!.Times, time);
        return Math.Clamp(place >= 0 ? place : ~place - 1, 0, FrameCount - 1);
    }

    private sealed class Body : DownloadHandler
    {
        private readonly MemoryStream received = new();

        public long Received => received.Length;

        public override bool ReceiveData(byte[] data, int length)
        {
            received.Write(data, 0, length);
            return received.Length <= LargestFile;
        }

        public override byte[] GetData() => received.ToArray();
    }
}
