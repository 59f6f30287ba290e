using System;
using System.Collections.Generic;

namespace Vantro.Networking.Core;

/// <summary>Starts the recurring and the dated work of services. An id that is still at work isn't started again.</summary>
public class Scheduler
{
    /// <summary>The work calls the given action once, when it is finished.</summary>
    public delegate void ScheduledTaskDelegate(Action onComplete);

    readonly List<ScheduledTask> _scheduledTasks = new();
    readonly List<PeriodicTask> _periodicTasks = new();
    readonly HashSet<string> _runningTasks = new();
    readonly List<Task> _tasksToExecute = new();

    public void AddPeriodicTask(string id, int frequencyInSeconds, ScheduledTaskDelegate action, bool triggerImmediately)
    {
        RemovePeriodicTask(id);
        _periodicTasks.Add(new PeriodicTask(id, frequencyInSeconds * 1000, action)
        {
            LastExection = triggerImmediately ? DateTime.MinValue : DateTimeUtils.UtcNow,
        });
    }

    public void RemovePeriodicTask(string id)
    {
        int at = _periodicTasks.FindLastIndex(task => task.ID == id);
        if (at >= 0)
            _periodicTasks.RemoveAt(at);
    }

    /// <summary>A time that has passed is ignored.</summary>
    public void ScheduleTask(string id, DateTime executionTime, ScheduledTaskDelegate action)
    {
        if (executionTime < DateTimeUtils.UtcNow)
            return;
        var task = new ScheduledTask(id, executionTime, action);
        if (_scheduledTasks.Contains(task))
            return;
        int at = _scheduledTasks.FindIndex(other => other.CompareTo(task) > 0);
        _scheduledTasks.Insert(at < 0 ? _scheduledTasks.Count : at, task);
    }

    public void ClearTask(string taskKey)
    {
        _periodicTasks.RemoveAll(task => task.ID == taskKey);
        _scheduledTasks.RemoveAll(task => task.ID == taskKey);
    }

    public void CLearAllTasks()
    {
        _runningTasks.Clear();
        _periodicTasks.Clear();
        _scheduledTasks.Clear();
    }

    public void Tick()
    {
        DateTime now = DateTimeUtils.UtcNow;
        _tasksToExecute.Clear();
        foreach (PeriodicTask task in _periodicTasks)
        {
            // The first answer of the server may set the clock back by hours.
            if (task.LastExection > now)
                task.LastExection = now;
            if ((now - task.LastExection).TotalMilliseconds <= task.ExecutionInterval)
                continue;
            task.LastExection = now;
            Queue(task);
        }
        while (_scheduledTasks.Count > 0 && now > _scheduledTasks[0].ExecutionTime)
        {
            Queue(_scheduledTasks[0]);
            _scheduledTasks.RemoveAt(0);
        }
        foreach (Task task in _tasksToExecute)
        {
            _runningTasks.Add(task.ID);
            try
            {
                task.Action(() => _runningTasks.Remove(task.ID));
            }
            catch (Exception exception)
            {
                // A failed task gets another chance when it is due again.
                _runningTasks.Remove(task.ID);
                Debug.LogException(exception);
            }
        }
    }

    /// <summary>Work that falls due while its id is running is skipped, not put off.</summary>
    void Queue(Task task)
    {
        if (!_runningTasks.Contains(task.ID) && !_tasksToExecute.Contains(task))
            _tasksToExecute.Add(task);
    }

    public abstract class Task
    {
        protected Task(string id, ScheduledTaskDelegate action)
        {
            ID = id;
            Action = action;
        }

        public string ID { get; }
        public ScheduledTaskDelegate Action { get; }
    }

    public class ScheduledTask : Task, IComparable<ScheduledTask>
    {
        public ScheduledTask(string id, DateTime executionTime, ScheduledTaskDelegate action) : base(id, action) => ExecutionTime = executionTime;

        public DateTime ExecutionTime { get; }

        public int CompareTo(ScheduledTask? other) => other == null ? 1 : ExecutionTime.CompareTo(other.ExecutionTime);
        public override bool Equals(object? obj) => obj is ScheduledTask other && other.ID == ID && other.ExecutionTime == ExecutionTime;
        public override int GetHashCode() => HashCode.Combine(ID, ExecutionTime);
        public override string ToString() => $"[ScheduledTask: ID={ID}, ExecutionTime={ExecutionTime}, Action={Action}]";
    }

    public class PeriodicTask : Task
    {
        public PeriodicTask(string id, int executionInterval, ScheduledTaskDelegate action) : base(id, action) => ExecutionInterval = executionInterval;

        /// <summary>Milliseconds between two looks at the tasks.</summary>
        public int ExecutionInterval { get; }

        public DateTime LastExection { get; set; }

        public override bool Equals(object? obj) => obj is PeriodicTask other && other.ID == ID;
        public override int GetHashCode() => ID?.GetHashCode() ?? 0;
        public override string ToString() => $"[PeriodicTask: ID={ID}, ExecutionInterval={ExecutionInterval}, Action={Action}]";
    }
}
