/*
 * Answers the map's questions with fixed values and ignores its calls, so that MapBenchmark can
 * run the map without the main scene. Only currentElement keeps what it is given.
 */
using System.Collections;
using Mofeng.Client.Map;
using Mofeng.Rules.Tables;

namespace Mofeng.Benchmarks.Client;

/// <summary>Stands in for the main scene: the hero can walk, and nobody on the map speaks to him.</summary>
internal sealed class QuietScene : IMapScene
{
    public bool AcceptsWalking => true;

    public bool PressedPage => false;

    public bool ShowsWorldMap => false;

    public bool IsDealing => false;

    public bool IsAwaitedBy(Element person) => false;

    public bool Covers(System.Numerics.Vector2 min, System.Numerics.Vector2 max) => false;

    public bool ShowsReward => false;

    public bool SkipPause() => false;

    public Element? currentElement { get; set; }

    public void ShowWorldMap() { }

    public void MoveToNPC(Element element) { }

    public void ReturnToNPC(Element element) { }

    public void Talking(Element element) { }

    public void Chat(Element speaker, string words, params (string Answer, string Reply)[] answers) { }

    public void Hear(MapPasser passer) { }

    /// <summary>
    /// Gives an enumerator that ends at its first MoveNext, so a caller that steps through the talk
    /// is done at once and needs no check for null.
    /// </summary>
    public IEnumerator Talk6(DataTalk talk) => Array.Empty<object>().GetEnumerator();

    public void Duel(BpNPC npc) { }

    public void ITalk2(BpTask task) { }

    public void ITalk3(BpTask task) { }
}
