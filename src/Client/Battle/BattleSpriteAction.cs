using Mofeng.Engine.Core;
using Mofeng.Engine.Motion;

namespace Mofeng.Client.Battle;

/// <summary>
/// The game itself does not use this class: its fighters move by <see cref="BattleFigure"/>. Pages that are written elsewhere may use it.
/// </summary>
public sealed class BattleSpriteAction : Component
{
    private Animator animator = null!;

    public event Action? DeadAnimOver, AttackHalf;

    /// <summary>An attack has begun (true) or ended.</summary>
    public event Action<bool>? Animing;

    public void Attack()
    {
        animator.Play("Attack");
        Animing?.Invoke(true);
    }

    public void Damage() => animator.Play("Damage");

    public void Dead() => animator.Play("Dead");

    public void OnDeadAnimOver() => DeadAnimOver?.Invoke();

    public void onAttackHalf() => AttackHalf?.Invoke();

    public void OnAttackOver() => Animing?.Invoke(false);

    protected override void Wake()
    {
        animator = Element.Get<Animator>();
        animator.Marked += mark =>
        {
            switch (mark)
            {
                case "half": onAttackHalf(); break;
                case "over": OnAttackOver(); break;
                case "dead": OnDeadAnimOver(); break;
            }
        };
    }
}
