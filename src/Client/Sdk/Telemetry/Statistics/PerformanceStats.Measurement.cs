using System;

namespace Vantro.Client.Core;

public partial class PerformanceStats
{
    /// <summary>One value or what several of one name come to, or an interval that still runs.</summary>
    public class Measurement
    {
        public string Source = "";
        public string Name = "";
        public bool Completed;

        /// <summary>The value, or the start of an interval that still runs.</summary>
        public double Value;

        public bool HasMultipleValues;
        public int Count;
        public double Min = double.MaxValue;
        public double Max = double.MinValue;
        public double Sum;
        public double SumSquared;

        public void AddValue(double value)
        {
            if (!HasMultipleValues)
                ProcessNewValue(Value);
            HasMultipleValues = true;
            ProcessNewValue(value);
        }

        void ProcessNewValue(double value)
        {
            Count++;
            Max = Math.Max(Max, value);
            Min = Math.Min(Min, value);
            Sum += value;
            SumSquared += value * value;
        }
    }
}
