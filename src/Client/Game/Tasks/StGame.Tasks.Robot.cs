using Mofeng.Engine.Robot;

namespace Mofeng.Client.Game;

/// <summary>Lets the test robot take any task at any time.</summary>
public sealed partial class StGame : IRobotErrands
{
    bool IRobotErrands.Take(int number)
    {
        if (GetTask(KeyOf(number)) is not { } task)
            return false;
        task.Status = BpTaskStatus.Non;
        new StTask().UpdateTaskStatus(task);
        TasksMoved?.Invoke(true);
        return true;
    }
}
