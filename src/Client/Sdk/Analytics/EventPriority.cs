namespace Halvane;

public enum EventPriority
{
    Low, Medium, High
}
