using System;

namespace Vantro.Client.Core
{
    /// <summary>Stands where a class will live; its members answer null, empty or 0 until somebody builds it.</summary>
    [AttributeUsage(AttributeTargets.All, Inherited = false)]
    public sealed class NotBuiltAttribute : Attribute
    {
    }
}
