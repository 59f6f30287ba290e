namespace Halvane;

public enum BreadcrumbType
{
    Navigation, Request, Process, Log, User, State, Error, Manual
}
