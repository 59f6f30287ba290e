using System;

namespace Vantro.Engine;

/// <summary>A node's setting: a value, or a link to a variable that is read and written at each use.</summary>
public sealed class BlackboardParameter<T> : IBlackboardParameter
{
    [Stored] private T? constant;
    [Stored] private string link = "";
    private Blackboard? blackboard;

    public BlackboardParameter()
    {
    }

    public BlackboardParameter(T? value) => constant = value;

    public T? Value
    {
        get => link.Length == 0 ? constant : blackboard == null ? default : blackboard!.GetValue<T>(link);
        set
        {
            if (link.Length == 0)
            {
                constant = value;
            }
            else if (blackboard != null)
            {
                blackboard!.SetValue(link, value);
            }
        }
    }

    public string Link { get => link; set => link = value; }

    Type IBlackboardParameter.ValueType => typeof(T);

    object? IBlackboardParameter.Constant { get => constant; set => constant = (T?)value; }

    public static implicit operator BlackboardParameter<T>(T? value) => new(value);

    public static BlackboardParameter<T> To(string variable) => new() { link = variable };

    public override string ToString() => link.Length > 0 ? $"${link}" : $"{constant}";

    void IBlackboardParameter.Join(Blackboard joined) => blackboard = joined;
}
