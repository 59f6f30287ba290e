namespace Vantro.Orvex.Actions;

/// <summary>A widget that groups and lists hand the settings of the action that it is to show.</summary>
public interface IMutableSettingHolder<T>
{
    T? Settings { get; set; }
}
