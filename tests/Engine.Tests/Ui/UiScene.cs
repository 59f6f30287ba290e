/*
 * Sets up a canvas with an event system and plays the user by pushing input events and stepping
 * the loop. Loop, Log, Screen and InputQueue are static, so two scenes must not live at once; the
 * tests that use one share a collection, which xUnit runs one after another. Errors logged during
 * a test are gathered and make Dispose throw.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Engine.Input;
using Vantro.Engine.Ui;

namespace Orvex.Engine.Tests.Ui;

/// <summary>A canvas of 1000 by 800 units on a screen of as many pixels, and a player in front of it.</summary>
public sealed class UiScene : IDisposable
{
    private readonly List<string> errors = [];

    public UiScene()
    {
        // Listens before the loop begins, so errors at the start count too.
        Log.Received += Note;
        Loop.Begin(new SteppedTime());
        Screen.SetSize(1000, 800);
        Canvas = NewObject("canvas", null).AddComponent<Canvas>();
        var events = new SceneObject("events");
        Events = events.AddComponent<EventSystem>();
        events.AddComponent<StandardInputModule>();
        Step();
    }

    public Canvas Canvas { get; }

    public EventSystem Events { get; }

    public static SceneObject NewObject(string name, SceneObject? parent)
    {
        var o = new SceneObject(name, ui: true);
        if (parent is not null)
        {
            o.Transform.SetParent(parent.Transform, keepWorldPlace: false);
        }

        return o;
    }

    /// <summary>Adds an element whose lower left corner lies at a point of its parent.</summary>
    public T Add<T>(string name, float x, float y, float width, float height, SceneObject? parent = null) where T : Component, new()
    {
        var o = NewObject(name, parent ?? Canvas.SceneObject);
        var area = (RectTransform)o.Transform;
        // With anchors and pivot at zero, the anchored position is the distance between the lower
        // left corners of parent and element.
        area.AnchorMin = area.AnchorMax = area.Pivot = Vector2.Zero;
        (area.AnchoredPosition, area.SizeDelta) = (new Vector2(x, y), new Vector2(width, height));
        return o.AddComponent<T>();
    }

    public void Step(int frames = 1, float seconds = 0.02f)
    {
        for (var i = 0; i < frames; i++)
        {
            Loop.Step(seconds);
        }
    }

    public void MoveTo(float x, float y)
    {
        InputQueue.Push(InputEvent.MouseMove(new Vector2(x, y)));
        Step();
    }

    public void Press(float x, float y)
    {
        // A button event has no place of its own, so the pointer must get there a frame earlier.
        MoveTo(x, y);
        InputQueue.Push(InputEvent.MouseDown());
        Step();
    }

    public void Lift()
    {
        InputQueue.Push(InputEvent.MouseUp());
        Step();
    }

    public void Click(float x, float y)
    {
        Press(x, y);
        Lift();
    }

    public void Type(string text)
    {
        InputQueue.Push(InputEvent.Typed(text));
        Step();
    }

    public void Tap(Key key, Key modifier = Key.None)
    {
        // Ctrl and V go down in this order and come up in reverse, so the modifier is held for the
        // whole stroke.
        foreach (var held in modifier == Key.None ? [key] : new[] { modifier, key })
        {
            InputQueue.Push(InputEvent.KeyDown(held));
        }

        InputQueue.Push(InputEvent.KeyUp(key));
        if (modifier != Key.None)
        {
            InputQueue.Push(InputEvent.KeyUp(modifier));
        }

        // One frame need not take all events, so it steps until none is left.
        while (!InputQueue.IsEmpty)
        {
            Step();
        }
    }

    public void Dispose()
    {
        // The loop ends while Note still listens, so errors at the end count as well. Throwing
        // comes last, or the screen would keep its size for later tests.
        Loop.End();
        Log.Received -= Note;
        Screen.SetSize(1920, 1080);
        if (errors.Count > 0)
        {
            throw new InvalidOperationException(string.Join('\n', errors));
        }
    }

    private void Note(LogKind kind, string text, Exception? e)
    {
        if (kind is LogKind.Error or LogKind.Exception)
        {
            errors.Add(text);
        }
    }
}
