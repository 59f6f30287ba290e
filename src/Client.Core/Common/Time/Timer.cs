using System;

namespace Vantro.Client.Core;

/// <summary>A countdown that its owner advances.</summary>
public class Timer : IDisposable
{
    readonly float m_defaultDuration;
    float m_currentDuration;
    float m_currentTimer;

    // What was left before the last advance: a stopped countdown goes on from there.
    float m_previousTimer;

    public Timer(float defaultDuration) => m_defaultDuration = defaultDuration;

    public Timer(float defaultDuration, Action onDidComplete) : this(defaultDuration) => DidCompleteEvent += onDidComplete;

    public Timer(float defaultDuration, Action onDidStart, Action onDidComplete, Action onDidReset) : this(defaultDuration, onDidComplete)
    {
        DidStartEvent += onDidStart;
        DidResetEvent += onDidReset;
    }

    public event Action? DidStartEvent;
    public event Action? DidCompleteEvent;
    public event Action? DidResetEvent;

    public bool IsComplete => m_currentTimer == 0;

    /// <summary>Runs from 0 at the start to 1 at the end; needs a reset before.</summary>
    public float Percent => 1 - m_currentTimer / m_currentDuration;

    /// <summary>Sets the duration of the next start; a running countdown goes on. Zero or less means the default.</summary>
    public void Reset(float duration)
    {
        m_previousTimer = 0;
        m_currentDuration = duration > 0 ? duration : m_defaultDuration;
        DidResetEvent?.Raise();
    }

    public void Start()
    {
        m_currentTimer = m_previousTimer > 0 ? m_previousTimer : m_currentDuration;
        DidStartEvent?.Raise();
    }

    public void Update(float deltaTime)
    {
        if (m_currentTimer <= 0)
            return;

        m_previousTimer = m_currentTimer;
        m_currentTimer = Math.Max(0, m_currentTimer - deltaTime);
        if (m_currentTimer > 0)
            return;

        DidCompleteEvent?.Raise();
        m_previousTimer = 0;
    }

    public void Stop() => m_currentTimer = 0;

    public void Stop(bool reset)
    {
        Stop();
        if (reset)
            Reset(m_defaultDuration);
    }

    public void Dispose()
    {
        DidStartEvent = null;
        DidCompleteEvent = null;
        DidResetEvent = null;
    }
}
