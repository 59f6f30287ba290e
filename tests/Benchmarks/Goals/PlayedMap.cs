using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Engine.Input;

namespace Orvex.Benchmarks.Goals;

/// <summary>With all that a measurement asks for.</summary>
public abstract class PlayedMap : PlayedGame
{
    /// <summary>From now on one in so many answers is lost, cut or late, until "heal".</summary>
    public abstract void LoseAnswers(int oneIn);

    /// <summary>What the client believes of all that the player owns and the server knows better. The client starts anew for it.</summary>
    public abstract List<string> FindDifferences();

    /// <summary>The server stands still, and its lines stay open. Only where a process can be halted.</summary>
    public abstract void Silence(bool isSilent);

    /// <summary>
    /// Milliseconds of all cores that a drawn picture takes, once everything it shows has been worked out. Where the processor draws, that says
    /// how fast pictures can follow each other on a quiet machine, and hardly changes on a busy one.
    /// </summary>
    public abstract double DrawAlone();

    /// <summary>Until all is done that the game does while the player looks around.</summary>
    public abstract void WaitForSpareWork();

    /// <summary>Does something, and looks at the pictures after it until they have long stood still.</summary>
    public abstract Opening Watch(Action act);

    /// <summary>From the moment in which the button is let go.</summary>
    public Opening WatchClick(Vector2 place)
    {
        InputQueue.Push(InputEvent.MouseMove(place));
        InputQueue.Push(InputEvent.MouseDown());
        Run(3);
        return Watch(() => InputQueue.Push(InputEvent.MouseUp()));
    }
}

/// <summary>How a screen came, in milliseconds.</summary>
/// <param name="Own">To the end of the first full picture, without what the renderer takes for each picture of it.</param>
/// <param name="Drawn">With it.</param>
/// <param name="Picture">What drawing the screen takes at rest.</param>
/// <param name="Longest">Between two pictures on the way.</param>
/// <param name="Last">What the picture before the full one lacked.</param>
public readonly record struct Opening(double Own, double Drawn, double Picture, double Longest, string Last);
