/*
 * Asks whether an animator has a parameter of a given name; a missing animator has none.
 */
namespace Tarnwick;

public static class AnimatorExtensions
{
    /// <param name="kind">Any, when not given.</param>
    public static bool HasParam(this Animator? animator, string name, ParameterKind? kind = null) =>
        animator.Alive() && animator.Parameters.Any(one => one.Name == name && (kind ?? one.Kind) == one.Kind);
}
