using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Globalization;
using System.Linq;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Login;
using Vantro.Orvex.SlideShow;

namespace Vantro.Game;

/// <summary>
/// Prints how long the program took from its first instruction to the first section of the game, and ends it there: a line for each
/// part of the way, in milliseconds, and the longest frame with the part that it lies in.
/// </summary>
internal sealed class StartReport
{
    private readonly List<(string Part, double Milliseconds)> parts = [];
    private readonly Stopwatch frame = new();
    private string part = "Program";
    private double begun;
    private (double Milliseconds, string Part) longestFrame;

    /// <summary>Has to be called when the window and the server are there.</summary>
    public void Begin()
    {
        SlideShowDirector.Skip();
        Enter("FirstScene");
        Loop.Add(FramePhase.Drawing, Look);
    }

    private void Look()
    {
        if (frame.IsRunning)
        {
            longestFrame = frame.Elapsed.TotalMilliseconds is var time && time > longestFrame.Milliseconds ? (time, part) : longestFrame;
        }

        frame.Restart();
        if (SectionManager.Current == SectionID.Starbase_Exterior)
        {
            Enter("");
            Print();
            Loop.Remove(FramePhase.Drawing, Look);
            Loop.Quit();
        }
        else if (LoginSequence.Instance != null)
        {
            Enter(SectionManager.IsChanging && SectionManager.Current == SectionID.Login
                ? "FirstSection"
                : LoginSequence.Instance.CurrentLoginStage.ToString());
        }
    }

    private void Enter(string next)
    {
        if (next == part)
        {
            return;
        }

        var now = (DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds;
        parts.Add((part, now - begun));
        (part, begun) = (next, now);
    }

    private void Print()
    {
        var lines = parts.Select(static p => string.Create(CultureInfo.InvariantCulture, $"{p.Part} {p.Milliseconds:F1}"));
        Console.WriteLine(string.Join('\n', lines));
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"LongestFrame {longestFrame.Milliseconds:F1} {longestFrame.Part}"));
    }
}
