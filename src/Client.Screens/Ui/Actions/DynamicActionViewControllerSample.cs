/*
 * Supplies the popup with two modules, one ready and one in progress, and is itself the owner of
 * that context, so that requests from the screen come back to the same object.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>Two things to upgrade, of which one is at it already.</summary>
public sealed class DynamicActionViewControllerSample : ScreenSample
{
    public override object Make() => new Orders();

    sealed class Orders : IActionContext, IActionHandler
    {
        public IActionHandler Owner => this;
        public IActionData Target => Targets[0];
        /// <summary>
        /// Made once with the object, so a module keeps the state that a request gives it, and
        /// Target remains the same module as the first entry.
        /// </summary>
        public IList<IActionData> Targets { get; } = [GameWidgetWorkshop.NewModule(ActionStatus.Ready), GameWidgetWorkshop.NewModule(ActionStatus.InProgress)];
        public ActionLocaleSetting ActionSettings => ActionSettingsList[0];
        /// <summary>
        /// One entry for each target, as the popup matches them by index.
        /// </summary>
        public IList<ActionLocaleSetting> ActionSettingsList { get; } = [Upgrade, Upgrade];
        public object[] ButtonContextIdentifierParameters => [];

        static ActionLocaleSetting Upgrade => PackagedResources.Require<ActionLocaleSetting>("Actions/ModuleUpgrade");

        public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;

        /// <summary>
        /// Takes only targets that are a WorkshopModule, since the cast throws for others. It
        /// reports each request it carries out as begun, so the screen's refresh and hiding can be
        /// seen as well.
        /// </summary>
        public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
        {
            ((WorkshopModule)target).GoOn();
            return true;
        }
    }
}
