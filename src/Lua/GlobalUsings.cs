global using Code = System.Linq.Expressions.Expression;
